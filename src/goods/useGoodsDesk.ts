import { useEffect } from 'react';
import { useReturn } from '../ui/Place';
import type { GoodsDesk } from './goodsDesk';

/** For the home of the menu: loads it when it opens, and again when it comes back into sight. */
export function useGoodsDesk(desk: GoodsDesk): void {
  useEffect(() => desk.start(), [desk]);
  useReturn(desk.menu.comeBack);
}
