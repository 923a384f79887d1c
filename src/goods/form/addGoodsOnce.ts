import { findGoods } from '../../api/goods/goodsCatalogue';
import { type GoodsToSave, shopGoodAdd } from '../../api/goods/goodsEdit';
import { createNewcomers } from '../../records/newcomers';
import type { GoodsDesk } from '../goodsDesk';

/**
 * For `act`: adds a dish, and finds it on the menu when the answer was lost. A second one could not be
 * deleted.
 */
export function addGoodsOnce(desk: GoodsDesk, goods: GoodsToSave) {
  const { name } = goods;
  const { requestType } = desk.account.getState();
  const dishes = createNewcomers(
    () => findGoods(name, requestType),
    ({ gdCode = '' }) => gdCode,
  );
  return {
    send: () => dishes.sendAfterLook(() => shopGoodAdd(goods)),
    async wasMade() {
      const found = await dishes.find(({ gdName }) => gdName === name);
      return found && true;
    },
  };
}
