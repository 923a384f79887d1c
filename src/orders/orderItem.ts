import type { OrderListItem } from '../api/orders/orders';
import { textOf } from '../util/text';
import { PICK_UP, pickUpOf } from './orderKind';
import { resolveOrderListStatusLabel } from './orderStatus';
import { fmtTime, writtenTime } from './orderTimes';
import { overdueSinceOf } from './overdueMeal';
import { goodsText, refundGoodsOf } from './refund/refundGoods';

/** One order as the lists show it. Never changed in place: an update makes a new record. */
export interface OrderItem {
  readonly id: string;
  /** " #12 自提": the pick-up number and the kind of order. */
  readonly tag: string;
  readonly orderNo: string;
  readonly time: string;
  readonly occurredAt: string;
  readonly total: string;
  readonly fee?: string;
  readonly status: string;
  readonly phone: string;
  readonly user: string;
  readonly arrival?: string;
  readonly address?: string;
  readonly remark?: string;
  readonly markCode: string;
  readonly refundReason?: string;
  /** The service's own words for the state of the refund. */
  readonly refundStatus?: string;
  readonly refundApplyGoods?: string;
  readonly refundApplyAmount?: string;
  readonly refundRealGoods?: string;
  readonly refundRealAmount?: string;
  readonly orderCreateTime?: string;
  readonly refundCreateTime?: string;
  readonly complaintId?: OrderListItem['complaintId'];
  readonly prepareMealOverTimeDesc?: string;
  /** The moment, in epoch milliseconds; only overdue meals have it. */
  readonly overdueSince?: number;
  /** The row that the order was read from. What may be done with an order is judged by it. */
  readonly raw: OrderListItem;
}

export function orderListItemToOrderItem(row: OrderListItem): OrderItem {
  const id = textOf(row.order_id || row.orderId || '');
  const mark = textOf(row.mark_code || row.orderShortNum || '');
  const occurredAt = row.create_time ?? row.orderCreateTime ?? '';
  return {
    id,
    tag: ` #${mark || id.slice(-8)} ${KIND_WORDS[pickUpOf(row)] ?? '外送'}`,
    orderNo: id,
    time: fmtTime(occurredAt),
    occurredAt,
    total: textOf(row.real_pay || row.amount || '0'),
    fee: present(row.delivery_fee),
    status: resolveOrderListStatusLabel(row),
    phone: textOf(row.consignee_tel || row.linkTel || row.userTel || ''),
    user: textOf(row.consignee || row.userName || ''),
    arrival: arrivalOf(row),
    address: present(row.adress),
    remark: present(row.comment),
    markCode: mark,
    refundReason: present(row.refundReason),
    refundStatus: present(row.refundStatusStr),
    refundApplyGoods: present(row.refundGoodsDetail) || goodsText(refundGoodsOf(row)),
    refundApplyAmount: present(row.refundAmount || undefined),
    refundRealGoods: present(row.finalRefundGoodsDesc),
    refundRealAmount: present(row.realrefundAmount),
    orderCreateTime: writtenTime(row.orderCreateTime || row.create_time) || undefined,
    refundCreateTime: writtenTime(row.createTime || row.refundCreateTime) || undefined,
    complaintId: row.complaintId,
    prepareMealOverTimeDesc: row.prepareMealOverTimeDesc,
    overdueSince: overdueSinceOf(row),
    raw: row,
  };
}

/** Which order is meant, wherever something dear is asked or told: "#110 张同学". */
export function orderName({ id, markCode, user }: OrderItem): string {
  return nameOfOrder(markCode || id.slice(-8), user);
}

/** The same, where no more is known of an order than its short number and its customer. */
export function nameOfOrder(shortNum: string, customer = ''): string {
  return `#${shortNum} ${customer}`.trim();
}

/** Tells the rows of a list apart. */
export function orderKey({ id }: OrderItem): string {
  return id;
}

/** A value as text, when there is one. */
function present(value: unknown): string | undefined {
  return value === undefined || value === null ? undefined : String(value);
}

function arrivalOf(row: OrderListItem): string | undefined {
  const arrival = present(row.deliveryed_time);
  if (arrival === undefined || pickUpOf(row) === PICK_UP.dineIn) return arrival;
  const trimmed = arrival.trim();
  return trimmed === '' || trimmed === '0' ? '即时送达' : trimmed;
}

const KIND_WORDS: Record<number, string> = { [PICK_UP.self]: '自提', [PICK_UP.dineIn]: '堂食' };
