import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { askAccountAnew, getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { type AccountRoles, getAccountRoles } from '../api/accounts/accountRoles';
import { wasSeen } from '../net/answer';
import { createShopLoad } from '../records/load';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createShopLoad(async () => {
  const answer = await getAccountInfo();
  return answer.success ? { ...answer, data: withKnownCategory(answer.data) } : answer;
});

/** Some answers don't tell the category of the shop: then it is still what it was. */
function withKnownCategory(shop: AccountInfo): AccountInfo {
  const { data: known } = account.store.getState();
  if (shop.manage_category_id || shop.manage_category_name) return shop;
  if (!known || known.shop_id !== shop.shop_id) return shop;
  const { manage_category_id, manage_category_name } = known;
  return { ...shop, manage_category_id, manage_category_name };
}

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}

/**
 * What kind of merchant it is, for what a screen offers to some of them only. An account that is loaded
 * again redraws nothing unless this has changed.
 */
export function useAccountRoles(): AccountRoles {
  return useStore(
    account.store,
    useShallow(({ data }) => getAccountRoles(data)),
  );
}

/** A change that is known to be done shows at once, also when the account can't be read again. */
export function changeAccount(change: Partial<AccountInfo>): void {
  const { data } = account.store.getState();
  if (data) account.set({ ...data, ...change });
}

/**
 * A look for `wasDone` of `act`: whether the account has by now what was sent. What is sent is the
 * `button` of the act, so that the look is never taken for another value.
 */
export async function accountHas(isSaved: (account: AccountInfo) => boolean) {
  askAccountAnew();
  return wasSeen(await getAccountInfo(), isSaved);
}
