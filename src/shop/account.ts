import { useStore } from 'zustand';
import { getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { createShopLoad } from '../ui/load';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createShopLoad(getAccountInfo);

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}
