import { useStore } from 'zustand';
import { askAccountAnew, getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { createShopLoad } from '../ui/load';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createShopLoad(getAccountInfo);

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}

/**
 * A look for `wasDone` of `act`: whether the account has by now what was sent. What is sent is the
 * `button` of the act, so that the look is never taken for another value.
 */
export async function accountHas(isSaved: (account: AccountInfo) => boolean) {
  askAccountAnew();
  const { data } = await getAccountInfo();
  return data && isSaved(data);
}
