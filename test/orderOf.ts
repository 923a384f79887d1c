import { normalizeOrderListItemFromApi } from '../src/api/orders/orders';
import { type OrderItem, orderListItemToOrderItem } from '../src/orders/orderItem';

/** An order as the lists show it, made from a row as the service sends it. */
export function orderOf(row: Record<string, unknown>): OrderItem {
  return orderListItemToOrderItem(normalizeOrderListItemFromApi({ order_id: '7', ...row }));
}
