import { isCode } from '../../api/goods/goodsCode';
import type { GoodsLaunch } from '../../api/goods/goodsEdit';
import { moveRow } from './placeAfterDrag';

type Codes = readonly (string | undefined)[];

export interface TagReorderRequest {
  tagCode: string;
  preTagCode?: string;
  nextTagCode?: string;
}

/** Tells the service that a dish of a category has moved; nothing when it has not. */
export function buildGoodsReorderRequest(
  codes: Codes,
  from: number,
  to: number,
): GoodsLaunch | undefined {
  const move = newNeighbours(codes, from, to);
  return move && { gdCode: move.code, preGdCode: move.before, nextGdCode: move.after };
}

/** The same for a category. */
export function buildTagReorderRequest(
  codes: Codes,
  from: number,
  to: number,
): TagReorderRequest | undefined {
  const move = newNeighbours(codes, from, to);
  return move && { tagCode: move.code, preTagCode: move.before, nextTagCode: move.after };
}

/** Between whom a row stands after its move. A row without a code can't be named as a neighbour. */
function newNeighbours(codes: Codes, from: number, to: number) {
  const code = codes[from];
  if (from === to || to < 0 || to >= codes.length || !isCode(code)) return undefined;
  const moved = moveRow(codes, from, to);
  const before = moved.slice(0, to).filter(isCode).at(-1);
  const after = moved.slice(to + 1).find(isCode);
  return before || after ? { code, before, after } : undefined;
}
