import type { GoodsListItem } from '../../api/goods';
import { textOf } from '../../util/text';

/** A dish in a promotion, as far as it takes to find it on the menu. */
interface GoodsPlace {
  gdCode: string;
  /** Which of its specifications. */
  skuIdx: number;
}

/** The dish of a line on the menu, with the place of its specification; nothing when it is gone. */
export function refGoodsForLine(
  menu: readonly GoodsListItem[],
  line: GoodsPlace,
): { g: GoodsListItem; skuIdx: number } | undefined {
  const g = menu.find(({ gdCode }) => goodsMatchGdCode(gdCode, line.gdCode));
  if (!g) return undefined;
  const last = Math.max(0, g.skuList.length - 1);
  return { g, skuIdx: Math.min(Math.max(0, line.skuIdx), last) };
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
