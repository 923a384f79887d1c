import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { getAccountRoles, resolveBusinessCode } from '../api/accounts/accountRoles';
import { USUAL_BUSINESS_TYPE } from '../api/goods/goodsCategories';
import { account } from '../shop/account';
import { createLatest } from '../util/latest';
import type { GoodsAccount } from './goodsDesk';

/** The merchant of a shop that is still being opened. */
export function createOpeningAccount() {
  const store = createStore<GoodsAccount>(() => ({ isReady: false, ...readAccount() }));
  return { store, start };

  /** Reads the account. The returned function stops it. */
  function start(): () => void {
    const latest = createLatest();
    void read(latest.take());
    return latest.drop;
  }

  async function read(isOpen: () => boolean): Promise<void> {
    const data = await account.load();
    if (isOpen()) store.setState({ isReady: true, ...(data && readAccount(data)) });
  }
}

function readAccount(data?: AccountInfo) {
  const business_code = resolveBusinessCode(data) || USUAL_BUSINESS_TYPE;
  return {
    roles: getAccountRoles({ ...data, business_code }),
    requestType: data?.req_type ?? data?.shop_detail?.req_type ?? '0',
  };
}
