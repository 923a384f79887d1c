import type { OrderListItem } from '../api/orders';
import { COLORS } from '../ui/palette';
import { pad2 } from '../util/days';
import { leadingInt, toNumber } from '../util/numbers';
import { isBlank, textOf } from '../util/text';
import { fmtTime } from './orderTimes';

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
  /** Seconds that the meal is overdue; only overdue meals have it, and `timeout` with it. */
  readonly overtimeElapsedSec?: number;
  readonly timeout?: string;
  /** The row that the order was read from. What may be done with an order is judged by it. */
  readonly raw: OrderListItem;
}

export type OrderListMode = 'takeout' | 'dinein';

export const ORDER_STATUS = {
  unpaid: 1000,
  toMake: 1001,
  made: 2001,
  delivered: 2002,
  taken: 3001,
  cancelled: 9000,
} as const;

export const PICK_UP = { delivery: 0, self: 1, dineIn: 3 } as const;

const REFUND = { none: 0, asked: 1, running: 2, failed: 3, done: 4 } as const;

const KIND_WORDS: Record<number, string> = { [PICK_UP.self]: '自提', [PICK_UP.dineIn]: '堂食' };

const TAKEOUT_LABELS: Record<number, string> = {
  [ORDER_STATUS.unpaid]: '待付款',
  [ORDER_STATUS.toMake]: '备餐中',
  [ORDER_STATUS.made]: '待配送',
  [ORDER_STATUS.delivered]: '已完成',
  [ORDER_STATUS.taken]: '已完成',
  [ORDER_STATUS.cancelled]: '已取消',
};

const DINE_IN_LABELS: Record<number, string> = {
  [ORDER_STATUS.toMake]: '待制作',
  [ORDER_STATUS.made]: '待领取',
  [ORDER_STATUS.taken]: '已取餐',
  [ORDER_STATUS.cancelled]: '已取消',
};

export function orderListItemToOrderItem(row: OrderListItem): OrderItem {
  const id = textOf(row.order_id || row.orderId || '');
  const mark = textOf(row.mark_code || row.orderShortNum || '');
  const occurredAt = row.create_time ?? row.orderCreateTime ?? '';
  const overdue = overdueSeconds(row);
  return {
    id,
    tag: ` #${mark || id.slice(-8)} ${KIND_WORDS[pickUpOf(row)] ?? '外送'}`,
    orderNo: id,
    time: fmtTime(occurredAt),
    occurredAt,
    total: textOf(row.real_pay || row.amount || '0'),
    fee: present(row.delivery_fee),
    status: resolveOrderListStatusLabel(row),
    phone: textOf(row.consignee_tel || row.linkTel || ''),
    user: textOf(row.consignee || row.userName || ''),
    arrival: arrivalOf(row),
    address: present(row.adress),
    remark: present(row.comment),
    markCode: mark,
    refundReason: present(row.refundReason),
    refundStatus: present(row.refundStatusStr),
    refundApplyGoods: present(row.refundGoodsDetail),
    refundApplyAmount: present(row.refundAmount || row.realrefundAmount || row.amount || undefined),
    refundRealGoods: present(row.finalRefundGoodsDesc),
    refundRealAmount: present(row.realrefundAmount),
    orderCreateTime: row.orderCreateTime || row.create_time || undefined,
    refundCreateTime: row.createTime,
    complaintId: row.complaintId,
    prepareMealOverTimeDesc: row.prepareMealOverTimeDesc,
    overtimeElapsedSec: overdue,
    timeout: overdue ? overdueText(row.prepareMealOverTimeDesc, overdue) : undefined,
    raw: row,
  };
}

/** A value as text, when there is one. */
function present(value: unknown): string | undefined {
  return value === undefined || value === null ? undefined : String(value);
}

function pickUpOf(row: OrderListItem): number {
  return row.is_pick_up === PICK_UP.self || row.is_pick_up === PICK_UP.dineIn
    ? row.is_pick_up
    : PICK_UP.delivery;
}

/** The kind of list in which an order is at home. */
export function orderModeOf({ raw }: OrderItem): OrderListMode {
  return pickUpOf(raw) === PICK_UP.dineIn ? 'dinein' : 'takeout';
}

function arrivalOf(row: OrderListItem): string | undefined {
  const arrival = present(row.deliveryed_time);
  if (arrival === undefined || pickUpOf(row) === PICK_UP.dineIn) return arrival;
  const trimmed = arrival.trim();
  return trimmed === '' || trimmed === '0' ? '即时送达' : trimmed;
}

export function parseOrderStatusCode(status: unknown): number | undefined {
  return leadingInt(status);
}

/** What the merchant reads as the state of an order. */
export function resolveOrderListStatusLabel(row: OrderListItem): string {
  const description = textOf(row.statusDescription).trim();
  const words = textOf(row.statusStr).trim();
  const code = parseOrderStatusCode(row.status) ?? Number.NaN;
  if (pickUpOf(row) === PICK_UP.dineIn) {
    return words || description || DINE_IN_LABELS[code] || textOf(row.status);
  }
  // "Paid" says nothing about the meal, and "to pay" is stale by the time the order is listed.
  const telling = [description, words].find(
    (text) => text !== '' && text !== '已支付' && text !== '待付款',
  );
  return telling ?? (TAKEOUT_LABELS[code] || words || description || textOf(row.status));
}

export function resolveRefundStatusLabel(
  item: OrderItem,
  { isRefundOrderListTab = false }: { isRefundOrderListTab?: boolean } = {},
): string {
  const words = item.refundStatus?.trim() ?? '';
  if (words !== '' && words !== '退款失败') return words;
  const code = refundCodeOf(item);
  const paidBack = (toNumber(item.refundRealAmount ?? item.raw.realrefundAmount) ?? 0) > 0;
  if (code === REFUND.done) return '退款完成';
  if (paidBack && (code === REFUND.failed || code === REFUND.none || words !== '')) {
    return '退款完成';
  }
  if (code === REFUND.running) return isRefundOrderListTab ? '退款完成' : '退款中';
  if (code === REFUND.asked) return '退款中';
  return '退款失败';
}

function refundCodeOf(item: OrderItem): unknown {
  return item.raw.refundStatus ?? REFUND.none;
}

export function shouldShowOrderRefundBadge(item: OrderItem): boolean {
  return !isBlank(item.refundStatus) || refundCodeOf(item) !== REFUND.none;
}

export function orderRowRefundBadgeLabel(item: OrderItem): string {
  return item.refundStatus?.trim() || resolveRefundStatusLabel(item);
}

export function refundStatusColorForLabel(label: string): string {
  const text = label.trim();
  if (text === '退款中') return '#94C162';
  return text === '退款完成' || contains(text, '已退款', '全额退款') ? '#787878' : COLORS.primary;
}

function contains(text: string | undefined, ...parts: string[]): boolean {
  return text !== undefined && parts.some((part) => text.includes(part));
}

/** The money went back: nothing is left to do for this order. */
export function isOrderRefundTerminal(item: OrderItem): boolean {
  const isRepaid =
    refundCodeOf(item) === REFUND.done ||
    contains(item.status, '已退款', '退款完成') ||
    contains(item.refundStatus, '退款完成', '已退款', '已全额退款');
  return isRepaid && !isRestAwaited(item);
}

/** A part was paid back while the meal was under way: the customer still waits for the rest. */
function isRestAwaited(item: OrderItem): boolean {
  const repaid = toNumber(item.raw.realrefundAmount) ?? 0;
  const isPart = repaid > 0 && repaid < (toNumber(item.total) ?? 0);
  return (
    isPart &&
    !contains(item.refundStatus, '全额') &&
    hasStatus(item, ORDER_STATUS.toMake, ORDER_STATUS.made)
  );
}

export function isOrderTerminalForCancel(item: OrderItem): boolean {
  const label = item.status.trim();
  return (
    hasStatus(item, ORDER_STATUS.delivered, ORDER_STATUS.taken, ORDER_STATUS.cancelled) ||
    label === '已完成' ||
    label === '已取消'
  );
}

function hasStatus(item: OrderItem, ...codes: number[]): boolean {
  const code = parseOrderStatusCode(item.raw.status);
  return code !== undefined && codes.includes(code);
}

export function isDineinMakeStepOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.toMake);
}

export function isDineinTakeStepOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.made);
}

export function isTakeoutGroveKeeperConfirmDeliveryOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.toMake) && !isOrderRefundTerminal(item);
}

/** Refunded orders stay out of the lists that a merchant works through. */
export function shouldHideRefundTerminalFromMainOrderSegment(
  item: OrderItem,
  mode: OrderListMode,
  takeoutSegment: string,
): boolean {
  const working = mode === 'dinein' || takeoutSegment === '全部' || takeoutSegment === '未完成';
  return working && isOrderRefundTerminal(item);
}

export function isPrepareMealOvertimeFlag(flag: unknown): boolean {
  return textOf(flag).trim() === '1';
}

export function swiftOverTimeSecondsFromListItem(row: OrderListItem): number {
  const overdueSince = toNumber(row.prepareMealOverTimeSeconds);
  if (overdueSince !== undefined) return Math.floor((Date.now() - overdueSince) / 1000);
  return Math.floor(toNumber(row.overTimeSeconds) ?? 0);
}

function overdueSeconds(row: OrderListItem): number | undefined {
  if (pickUpOf(row) === PICK_UP.dineIn || !isPrepareMealOvertimeFlag(row.prepareMealOverTime)) {
    return undefined;
  }
  const seconds = swiftOverTimeSecondsFromListItem(row);
  return seconds > 0 ? seconds : undefined;
}

function overdueText(description: unknown, seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  const clock = `${pad2(Math.floor(minutes / 60))}:${pad2(minutes % 60)}:${pad2(seconds % 60)}`;
  return `${textOf(description).trim() || '出餐已超时'}${clock}`;
}

/** One second later: overdue orders become new records, all others stay the same ones. */
export function tickOrderListOvertime(items: readonly OrderItem[]): OrderItem[] {
  return items.map((item) => {
    if (item.overtimeElapsedSec === undefined) return item;
    const overtimeElapsedSec = item.overtimeElapsedSec + 1;
    const timeout = overdueText(item.prepareMealOverTimeDesc, overtimeElapsedSec);
    return { ...item, overtimeElapsedSec, timeout };
  });
}

/** Keeps the first order of each id. A list in which nothing repeats comes back as it is. */
export function dedupeOrderItemsById(items: OrderItem[]): OrderItem[] {
  if (items.length < 2) return items;
  const unique = appendOrderItemsUniqueById([], items);
  return unique.length === items.length ? items : unique;
}

/** Adds the orders that the list doesn't hold yet; with none to add, the list comes back as it is. */
export function appendOrderItemsUniqueById(items: OrderItem[], further: OrderItem[]): OrderItem[] {
  if (further.length === 0) return items;
  const known = new Set(items.map((item) => item.id)).add('');
  const added = further.filter((item) => !known.has(item.id) && known.add(item.id));
  return added.length === 0 ? items : [...items, ...added];
}
