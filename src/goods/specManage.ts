import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import type { ApiResult } from '../net/answer';
import { createWholeList } from '../records/wholeList';
import { showTip } from '../ui/dialogs';
import type { GoodsDesk, GoodsWay } from './goodsDesk';

/** A specification with the dish that it belongs to. */
export interface SpecRow {
  goods: GoodsListItem;
  sku: GoodsSku;
}

/** The specifications of one dish, in the order of the service. */
export function createSpecRows(desk: GoodsDesk, way: GoodsWay, gdCode: string) {
  const rows = createWholeList<SpecRow>({ load, keyOf: specKey });
  return rows;

  async function load(isWanted: () => boolean): Promise<ApiResult<SpecRow[]>> {
    const answer = await desk.readGoods(gdCode);
    if (!answer.success) return answer;
    const { data: goods } = answer;
    if (goods.skuList.length < 2 && isWanted() && way.isHere()) {
      // Whoever has seen more of them took the others away.
      if (rows.store.getState().items.length === 0) showTip('', '当前商品仅单一规格');
      way.back();
    }
    return { success: true, data: rowsOf(goods) };
  }
}

export function rowsOf(goods: GoodsListItem): SpecRow[] {
  return goods.skuList.map((sku) => ({ goods, sku }));
}

export function specKey({ sku }: SpecRow): string {
  return `${sku.skuCode} ${sku.specification}`;
}
