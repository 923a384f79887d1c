import type { OrderItem } from './orderItem';
import { isOrderRefundTerminal } from './orderRefund';
import { hasStatus, ORDER_STATUS, parseOrderStatusCode } from './orderStatus';

export function isOrderTerminalForCancel(item: OrderItem): boolean {
  const code = parseOrderStatusCode(item.raw.status);
  return (code !== undefined && IS_OVER[code]) || ['已完成', '已取消'].includes(item.status.trim());
}

/** A new state doesn't compile before it is told here. */
const IS_OVER: Partial<Record<number, boolean>> = {
  [ORDER_STATUS.unpaid]: false,
  [ORDER_STATUS.toMake]: false,
  [ORDER_STATUS.made]: false,
  [ORDER_STATUS.delivered]: true,
  [ORDER_STATUS.taken]: true,
  [ORDER_STATUS.cancelled]: true,
} satisfies Record<(typeof ORDER_STATUS)[keyof typeof ORDER_STATUS], boolean>;

export function isDineinMakeStepOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.toMake);
}

export function isDineinTakeStepOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.made);
}

export function isTakeoutGroveKeeperConfirmDeliveryOrder(item: OrderItem): boolean {
  return hasStatus(item, ORDER_STATUS.toMake) && !isOrderRefundTerminal(item);
}
