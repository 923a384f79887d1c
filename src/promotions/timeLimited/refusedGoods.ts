import type { GoodsListItem } from '../../api/goods/goods';
import { filledText, recordReader } from '../../api/read';
import { goodsMatchGdCode, refGoodsForLine } from '../kit/goodsCodes';
import { goodsListIdFromDetailRow } from '../kit/promotedGoodsRow';
import { sentGoodsId, type TimePromoGoodsLine } from './goodsLine';

const readRow = recordReader({ name: filledText('goods_name') });

/** What the service does not let into a promotion, as the merchant reads it. */
export function refusedNames(rows: readonly unknown[]): string[] {
  return rows.map((row) => readRow(row).name ?? `商品 #${goodsListIdFromDetailRow(row)}`);
}

/**
 * The lines that remain. The service names a line by what was sent for it, a specification as a rule,
 * or else the whole dish.
 */
export function linesWithout(
  lines: readonly TimePromoGoodsLine[],
  rows: readonly unknown[],
  menu: readonly GoodsListItem[],
): TimePromoGoodsLine[] {
  const refused = rows.flatMap((row) => {
    const id = goodsListIdFromDetailRow(row);
    const sent = lines.filter((line) =>
      goodsMatchGdCode(id, sentGoodsId(line, refGoodsForLine(menu, line))),
    );
    return sent.length > 0 ? sent : lines.filter(({ gdCode }) => goodsMatchGdCode(id, gdCode));
  });
  return lines.filter((line) => !refused.includes(line));
}
