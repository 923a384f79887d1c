import { COLORS } from '../ui/palette';
import { toNumber } from '../util/numbers';
import { isBlank } from '../util/text';
import { isRepaidInPart } from './goodsLeft';
import type { OrderItem } from './orderItem';
import type { OrderListMode } from './orderKind';

export const REFUND = { none: 0, asked: 1, running: 2, failed: 3, done: 4 } as const;

/** Empty where nobody says how the refund stands. */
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
  return code === REFUND.none && words === '' ? '' : '退款失败';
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

/** Some of the dishes were paid back while the meal was under way: the customer still waits for the rest. */
function isRestAwaited({ raw, refundStatus }: OrderItem): boolean {
  return isRepaidInPart(raw) && raw.hasGoodsLeft !== false && !contains(refundStatus, '全额');
}

/** What the kitchen must not make any more, of an order that is still under way. */
export function goodsNotToMake(item: OrderItem): string | undefined {
  return isRestAwaited(item) ? item.refundRealGoods : undefined;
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
