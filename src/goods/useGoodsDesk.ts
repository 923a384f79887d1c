import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { GoodsListItem } from '../api/goods/goods';
import { useReturn } from '../ui/Place';
import type { GoodsDesk } from './goodsDesk';
import { findOnMenu } from './menu';

/** For the home of the menu: loads it when it opens, and again when it comes back into sight. */
export function useGoodsDesk(desk: GoodsDesk): void {
  useEffect(() => desk.start(), [desk]);
  useReturn(desk.menu.lookAgain);
}

/** A dish as the menu has it by now, for what stays open over its card. */
export function useNewestGoods(desk: GoodsDesk, goods: GoodsListItem): GoodsListItem {
  return useStore(desk.menu.store, ({ items }) => findOnMenu(items, goods.gdCode)) ?? goods;
}
