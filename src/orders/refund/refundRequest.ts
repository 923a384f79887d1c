import type { OrderId, OrderListItem } from '../../api/orders/orders';
import { normalizeRefundGoodsItemFromApi, type RefundGoodsItem } from '../../api/orders/refunds';
import { entriesOf } from '../../api/values';
import { textOf } from '../../util/text';
import { nameOfOrder } from '../orderItem';

/** A customer's wish to have money back, waiting for the merchant's decision. */
export interface RefundRequestItem {
  readonly id: string;
  readonly orderId: string;
  readonly userName: string;
  readonly createTime: string;
  readonly linkTel: string;
  readonly refundReason: string;
  readonly refundContent: string;
  readonly refundGoodsDetail: string;
  readonly refundAmount: string;
  readonly orderCreateTime: string;
  readonly orderShortNum: string;
  readonly complaintId: OrderId;
  readonly refundGoodsList: readonly RefundGoodsLine[];
}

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

export function refundRequestOf(row: OrderListItem): RefundRequestItem {
  const orderId = textOf(row.orderId || row.order_id);
  const goods = entriesOf(row.refundGoodsList).map((line) =>
    refundGoodsLineOf(normalizeRefundGoodsItemFromApi(line)),
  );
  return {
    id: orderId,
    orderId,
    userName: textOf(row.userName || ''),
    createTime: textOf(row.refundCreateTime || row.createTime),
    linkTel: textOf(row.userTel || row.linkTel || ''),
    refundReason: textOf(row.refundReason || ''),
    refundContent: textOf(row.refundContent || ''),
    refundGoodsDetail: goodsText(goods) || textOf(row.refundGoodsDetail || ''),
    refundAmount: textOf(row.refundAmount ?? row.realAmount ?? '0'),
    orderCreateTime: textOf(row.orderCreateTime),
    orderShortNum: textOf(row.orderShortNum || row.mark_code || ''),
    complaintId: row.complaintId ?? 0,
    refundGoodsList: goods,
  };
}

/** Whose money is asked back, as the orders are named. */
export function refundRequestName({ orderId, orderShortNum, userName }: RefundRequestItem): string {
  return nameOfOrder(orderShortNum || orderId.slice(-8), userName);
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
