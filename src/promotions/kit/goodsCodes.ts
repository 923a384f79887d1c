import type { GoodsListItem, GoodsSku } from '../../api/goods/goods';
import { textOf } from '../../util/text';

/** A dish in a promotion, as far as it takes to find it on the menu. */
interface GoodsPlace {
  gdCode: string;
  /** Which of its specifications; without a code, the first. */
  skuCode?: string;
}

/** A dish on the menu and the size that is meant. */
export interface GoodsRef {
  g: GoodsListItem;
  sku?: GoodsSku;
}

/**
 * What a line is about; nothing when the dish is gone, or that specification of it: the price of a
 * small portion must not become that of a large one.
 */
export function refGoodsForLine(
  menu: readonly GoodsListItem[],
  { gdCode, skuCode }: GoodsPlace,
): GoodsRef | undefined {
  const g =
    menu.find((goods) => goods.gdCode === gdCode) ??
    menu.find((goods) => goodsMatchGdCode(goods.gdCode, gdCode));
  if (!g) return undefined;
  const sku = skuCode ? g.skuList.find((each) => each.skuCode === skuCode) : g.skuList[0];
  return sku || g.skuList.length === 0 ? { g, sku } : undefined;
}

/** Whether two codes name the same dish. Long ones may differ in leading zeros. */
export function goodsMatchGdCode(a: unknown, b: unknown): boolean {
  const [one, other] = [withoutBlanks(a), withoutBlanks(b)];
  if (one === other) return true;
  const areLong = Math.max(one.length, other.length) > 15;
  return areLong && isNumeric(one) && isNumeric(other) && BigInt(one) === BigInt(other);
}

export function goodsLineStableGdKey({ gdCode }: Pick<GoodsPlace, 'gdCode'>): string {
  return withoutBlanks(gdCode);
}

/** The digits of a code; the empty text when it is made of anything else. */
export function normalizeGdKey(code: unknown): string {
  const key = withoutBlanks(code);
  return isNumeric(key) ? key : '';
}

/** Each dish once. Those without a code can't be told apart, and are left out. */
export function dedupeGoodsListByGdCode(goods: readonly GoodsListItem[]): GoodsListItem[] {
  const byCode = new Map<string, GoodsListItem>();
  for (const item of goods) {
    const code = textOf(item.gdCode).trim();
    if (code && !byCode.has(code)) byCode.set(code, item);
  }
  return [...byCode.values()];
}

function withoutBlanks(code: unknown): string {
  return textOf(code).replace(/\s/g, '');
}

function isNumeric(key: string): boolean {
  return /^\d+$/.test(key);
}
