import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { getAccountRoles, resolveBusinessCode } from '../api/accounts/accountRoles';
import { USUAL_BUSINESS_TYPE } from '../api/goods/goodsCategories';
import type { LoadState } from '../records/load';
import { account, isAccountTold } from '../shop/account';
import type { GoodsAccount } from './goodsDesk';

/** The merchant of a shop that is still being opened. */
export function createOpeningAccount() {
  const store = createStore<GoodsAccount>(() => ({ isReady: false, ...readAccount() }));
  return { store, start };

  /** Reads the account. The returned function stops it. */
  function start(): () => void {
    void account.load();
    return account.store.subscribe(follow);
  }

  function follow(record: LoadState<AccountInfo>): void {
    const isReady = isAccountTold(record);
    if (isReady && !record.isLoading) store.setState({ isReady, ...readAccount(record.data) });
  }
}

function readAccount(data?: AccountInfo) {
  const business_code = resolveBusinessCode(data) || USUAL_BUSINESS_TYPE;
  return {
    roles: getAccountRoles({ ...data, business_code }),
    requestType: data?.req_type ?? data?.shop_detail?.req_type ?? '0',
  };
}
