import { findGoods, isMarketCatalogue } from '../../api/goods/goodsCatalogue';
import { type GoodsToSave, shopGoodAdd } from '../../api/goods/goodsEdit';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import { showTip } from '../../ui/dialogs';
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
    async wasDone(isPressedAgain: boolean) {
      const found = await dishes.find(({ gdName }) => gdName === name);
      if (found && isPressedAgain)
        showTip('提示', '该商品上次已发布成功；如之后改过内容，请到商品列表重新编辑');
      return found && true;
    },
  };
}
