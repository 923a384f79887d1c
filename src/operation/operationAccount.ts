import type { AccountInfo } from '../api/accounts/accountInfo';
import { getAccountRoles } from '../api/accounts/accountRoles';

/** What the panels know of the account. A failed reading leaves it as it was. */
export type OperationAccount = ReturnType<typeof readOperationAccount> & {
  /** True from the end of the first reading on, even when it failed. */
  isReady: boolean;
};

export const UNREAD_ACCOUNT: OperationAccount = { ...readOperationAccount(), isReady: false };

export function readOperationAccount(account?: AccountInfo) {
  return {
    roles: getAccountRoles(account),
    /** "1": a market shop, whose goods and categories come from the market's catalogue. */
    requestType: account?.req_type ?? account?.shop_detail?.req_type ?? '0',
    /** "1": the owner has more than one shop. */
    isJump: account?.is_jump ?? '0',
    /** A screen at the counter shows which numbers are ready. */
    hasPickupScreen: account?.shop_screen === '1',
    manualOrder: account?.manual_order ?? '0',
    /** The shop is insured for punctual arrival. */
    isPunctualArrivalOn: account?.punctual_arrive === '1',
  };
}
