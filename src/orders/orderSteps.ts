import type { OrderItem } from './orderItem';
import { isOrderRefundTerminal } from './orderRefund';
import { hasStatus, ORDER_STATUS } from './orderStatus';

export function isOrderTerminalForCancel(item: OrderItem): boolean {
  const label = item.status.trim();
  return (
    hasStatus(item, ORDER_STATUS.delivered, ORDER_STATUS.taken, ORDER_STATUS.cancelled) ||
    label === '已完成' ||
    label === '已取消'
  );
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
