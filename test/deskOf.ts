import { createStore } from 'zustand/vanilla';
import { getAccountRoles } from '../src/api/accounts/accountRoles';
import {
  createGoodsDesk,
  type GoodsAccount,
  type GoodsDesk,
  type GoodsWay,
} from '../src/goods/goodsDesk';

/** The menu as a merchant of that business code works on it; a market's has the request type "1". */
export function deskOf(business_code = '10005', requestType = '0', grove_keeper = '0') {
  const roles = getAccountRoles({ business_code, grove_keeper, delivery_type: '0' });
  return createGoodsDesk(createStore<GoodsAccount>(() => ({ isReady: true, roles, requestType })));
}

/** The way on from the page that is open. */
export function wayOf({ pages }: GoodsDesk): GoodsWay {
  const page = pages.store.getState().at(-1);
  if (!page) throw new Error('No page is open.');
  return page.way;
}
