import type { OrderListItem } from '../api/orders/orders';
import { leadingInt } from '../util/numbers';
import { textOf } from '../util/text';
import { PICK_UP, pickUpOf } from './orderKind';

export const ORDER_STATUS = {
  unpaid: 1000,
  toMake: 1001,
  made: 2001,
  delivered: 2002,
  taken: 3001,
  cancelled: 9000,
} as const;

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

export function parseOrderStatusCode(status: unknown): number | undefined {
  return leadingInt(status);
}

/** The codes rise from step to step, and no order goes back: the lesser of two rows is the older one. */
export function progressOf({ status, mealStatus }: Partial<OrderListItem>): number {
  const code = parseOrderStatusCode(status) ?? Number.POSITIVE_INFINITY;
  // Both mean that the customer has the meal.
  if (code === ORDER_STATUS.delivered) return ORDER_STATUS.taken;
  return code === ORDER_STATUS.toMake && mealStatus === 1 ? code + 1 : code;
}

/** Whether the service has the order at one of these. */
export function hasStatus({ raw }: { raw: Partial<OrderListItem> }, ...codes: number[]): boolean {
  const code = parseOrderStatusCode(raw.status);
  return code !== undefined && codes.includes(code);
}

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
