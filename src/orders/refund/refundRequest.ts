import type { OrderId, OrderListItem } from '../../api/orders/orders';
import { textOf } from '../../util/text';
import { nameOfOrder } from '../orderItem';
import { writtenTime } from '../orderTimes';
import { goodsText, type RefundGoodsLine, refundGoodsOf } from './refundGoods';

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

export function refundRequestOf(row: OrderListItem): RefundRequestItem {
  const orderId = textOf(row.orderId || row.order_id);
  const goods = refundGoodsOf(row);
  return {
    id: orderId,
    orderId,
    userName: textOf(row.userName || ''),
    createTime: writtenTime(row.refundCreateTime || row.createTime),
    linkTel: textOf(row.userTel || row.linkTel || ''),
    refundReason: textOf(row.refundReason || ''),
    refundContent: textOf(row.refundContent || ''),
    refundGoodsDetail: goodsText(goods) || textOf(row.refundGoodsDetail || ''),
    refundAmount: textOf(row.refundAmount ?? row.realAmount ?? '0'),
    orderCreateTime: writtenTime(row.orderCreateTime),
    orderShortNum: textOf(row.orderShortNum || row.mark_code || ''),
    complaintId: row.complaintId ?? 0,
    refundGoodsList: goods,
  };
}

/** Whose money is asked back, as the orders are named. */
export function refundRequestName({ orderId, orderShortNum, userName }: RefundRequestItem): string {
  return nameOfOrder(orderShortNum || orderId.slice(-8), userName);
}
