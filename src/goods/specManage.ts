import { type GoodsListItem, type GoodsSku, shopGoodListInfo } from '../api/goods';
import { showTip } from '../ui/dialogs';
import { createRowsFrom } from '../ui/lists/rows';
import type { GoodsDesk } from './goodsDesk';

/** A specification with the dish that it belongs to. */
export interface SpecRow {
  goods: GoodsListItem;
  sku: GoodsSku;
}

/** The specifications of one dish, in the order of the service. */
export function createSpecRows(desk: GoodsDesk, gdCode: string) {
  return createRowsFrom<SpecRow>({ startOver: () => ({ next }), keyOf: specKey });

  async function next(isWanted: () => boolean) {
    const source = desk.account.getState().roles.goodsManagerSource;
    const { data: goods, message } = await shopGoodListInfo({ gdCode, source });
    if (!goods) return { rows: [], hasMore: true, failure: message };
    if (goods.skuList.length < 2 && isWanted()) {
      showTip('', '当前商品仅单一规格');
      desk.back();
    }
    return { rows: goods.skuList.map((sku) => ({ goods, sku })), hasMore: false };
  }
}

export function specKey({ sku }: SpecRow): string {
  return `${sku.skuCode} ${sku.specification}`;
}
