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

for (const change of [EVT_LOGGED_OUT, EVT_ACCOUNT_OR_SHOP_CHANGED]) {
  addSafeDeviceListener(change, account.clear);
}

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}
