import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { leadingInt, toNumber } from '../util/numbers';
import { isBlank } from '../util/text';

/** Changes a specification of a dish in a list; where none is named, all of them. */
export function withSku(change: Partial<GoodsSku>, skuCode?: string) {
  return (goods: GoodsListItem): GoodsListItem => ({
    ...goods,
    skuList: goods.skuList.map((sku) =>
      skuCode === undefined || sku.skuCode === skuCode ? { ...sku, ...change } : sku,
    ),
  });
}

/** Tells dishes apart in a list. */
export function goodsKey({ gdCode, gdName = '' }: GoodsListItem): string {
  return gdCode ?? gdName;
}

/** A dish may stand in several categories. Those without a code can't be told apart, so all are kept. */
export function eachDishOnce(dishes: readonly GoodsListItem[]): GoodsListItem[] {
  const known = new Set<string>();
  return dishes.filter(({ gdCode }) => {
    if (!gdCode) return true;
    const isNew = !known.has(gdCode);
    known.add(gdCode);
    return isNew;
  });
}

export type GoodsSaleState = 'isNormal' | 'isSoldOut' | 'isOffSale';

/** A dish is in the state of its first specification; without any it is on sale. */
export function goodsSaleStateOf(sku?: GoodsSku): GoodsSaleState {
  if (sku?.display === 0) return 'isOffSale';
  return sku?.saleStatus === 0 ? 'isSoldOut' : 'isNormal';
}

/** How a specification is marked in a list of them. */
export const SALE_STATE_MARKS: Record<GoodsSaleState, { word: string; color: string }> = {
  isNormal: { word: '正常', color: '#4A4A4A' },
  isSoldOut: { word: '售空', color: '#638BBB' },
  isOffSale: { word: '下架', color: '#9B9B9B' },
};

export function stockText(sku: GoodsSku = {}): string {
  const { stock = 0 } = sku;
  if (isUnlimited(sku)) return '不限';
  return stock > 999 ? '999+' : String(stock);
}

/** Whether a stock has no limit, as one has none that nobody ever counted. */
export function isUnlimited({ limited, stock }: { limited?: unknown; stock?: unknown }): boolean {
  return isBlank(limited) ? isBlank(stock) : leadingInt(limited) === 0;
}

/** More of one cannot be kept in stock. It also stands for a stock without limit. */
export const MOST_STOCK = 99_999;

/** What the shop is paid for one, for merchants who are settled with in that way. */
export function settlePriceOf(sku?: GoodsSku): string | number | undefined {
  return sku?.settlePrice ?? sku?.salePrice;
}

/** An amount with the decimals that it needs, two at most: 12.5, 12.35, 12. */
export function shortAmount(amount: unknown): string {
  return String(Math.round((toNumber(amount) ?? 0) * 100 + 1e-6) / 100);
}
