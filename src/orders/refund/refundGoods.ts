import type { OrderId, OrderListItem } from '../../api/orders/orders';
import { normalizeRefundGoodsItemFromApi, type RefundGoodsItem } from '../../api/orders/refunds';
import { entriesOf } from '../../api/values';
import { textOf } from '../../util/text';

/** Goods that are asked back, as far as the merchant can change them. */
export interface RefundGoodsLine {
  readonly id: OrderId;
  readonly title: string;
  readonly number: number;
  readonly settlePrice: number;
  /** What was asked for the line: not always number times price, to the cent. */
  readonly amount?: number;
  readonly realAmount?: number;
}

/** The goods that a row asks back; none where it only describes them. */
export function refundGoodsOf({ refundGoodsList }: OrderListItem): RefundGoodsLine[] {
  return entriesOf(refundGoodsList).map((line) =>
    refundGoodsLineOf(normalizeRefundGoodsItemFromApi(line)),
  );
}

export function refundGoodsLineOf(item: RefundGoodsItem): RefundGoodsLine {
  return {
    id: item.id || '',
    title: textOf(item.title || ''),
    number: item.number ?? 0,
    settlePrice: item.settlePrice ?? 0,
    amount: item.amount,
    realAmount: item.realAmount,
  };
}

/** "番茄牛腩饭*1, 米饭*2" */
export function goodsText(goods: readonly Pick<RefundGoodsItem, 'title' | 'number'>[]): string {
  return goods.map(({ title, number }) => `${title}*${number || 1}`).join(', ');
}
