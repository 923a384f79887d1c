import { useStore } from 'zustand';
import { getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_LOGGED_OUT,
} from '../session/appEvents';
import { createLoad } from '../ui/load';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createLoad(getAccountInfo);

addSafeDeviceListener(EVT_LOGGED_OUT, account.clear);
addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, () => {
  const isInUse = account.store.getState().data !== undefined;
  account.clear();
  if (isInUse) void account.load();
});

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}
