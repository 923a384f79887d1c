import { findGoods, isMarketCatalogue } from '../../api/goods/goodsCatalogue';
import { type GoodsToSave, shopGoodAdd } from '../../api/goods/goodsEdit';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import type { GoodsDesk } from '../goodsDesk';

/**
 * For `act`: adds a dish, and finds it on the menu when the answer was lost. A second one could not be
 * deleted.
 */
export function addGoodsOnce(desk: GoodsDesk, goods: GoodsToSave) {
  const { name = '' } = goods;
  const { requestType } = desk.account.getState();
  // The menu of a market is read in parts, of which some may be missing.
  const menu = () => (isMarketCatalogue(requestType) ? undefined : rowsOnShow(desk.menu));
  const dishes = createNewcomers(
    () => findGoods(name, requestType),
    ({ gdCode = '' }) => gdCode,
    () => menu()?.flatMap(({ goodsList }) => goodsList),
  );
  return {
    send: () => dishes.sendAfterLook(() => shopGoodAdd(goods)),
    async wasMade() {
      const found = await dishes.find(({ gdName }) => gdName === name);
      return found && true;
    },
  };
}
