import { findGoods } from '../../api/goods/goodsCatalogue';
import type { ActionResult } from '../../api/outcome';
import { createNewcomers } from '../../records/newcomers';
import type { GoodsDesk } from '../goodsDesk';

/**
 * For `act`: adds a dish, and finds it on the menu when the answer was lost. A second one could not be
 * deleted.
 */
export function addGoodsOnce(desk: GoodsDesk, name: string, add: () => Promise<ActionResult>) {
  const { requestType } = desk.account.getState();
  const dishes = createNewcomers(
    () => findGoods(name, requestType),
    ({ gdCode = '' }) => gdCode,
  );
  return {
    send: () => dishes.sendAfterLook(add),
    async wasMade() {
      const found = await dishes.find(({ gdName }) => gdName === name);
      return found && true;
    },
  };
}
