import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { getAccountRoles } from '../api/accounts/accountRoles';
import type { LoadState } from '../records/load';
import { account } from '../shop/account';

/** What the panels know of the account. */
export type OperationAccount = ReturnType<typeof readOperationAccount>;

/** Follows the one record of the account. What is known stays when it cannot be read again. */
export const operationAccount = createStore(() => readOperationAccount(account.store.getState()));
account.store.subscribe((record) => {
  if (!record.isLoading) operationAccount.setState(readOperationAccount(record));
});

function readOperationAccount({ data }: LoadState<AccountInfo>) {
  return {
    isReady: data !== undefined,
    roles: getAccountRoles(data),
    /** "1": a market shop, whose goods and categories come from the market's catalogue. */
    requestType: data?.req_type ?? data?.shop_detail?.req_type ?? '0',
    /** "1": the owner has more than one shop. */
    isJump: data?.is_jump ?? '0',
    /** Only the bare code opens the table codes. Other rules read it without its blanks. */
    hasTableCodes: (data?.business_code ?? data?.shop_detail?.business_code) === '10005',
    /** A screen at the counter shows which numbers are ready. */
    hasPickupScreen: data?.shop_screen === '1',
    manualOrder: data?.manual_order ?? '0',
  };
}
