import type { OrderListItem } from '../api/orders/orders';
import { listenToNewOwner, orderNoted } from '../session/appEvents';
import { type OrderItem, orderKey, orderListItemToOrderItem } from './orderItem';
import { REFUND } from './orderRefund';
import { hasStatus, ORDER_STATUS, progressOf } from './orderStatus';

/** What is known of an order since something was done with it on this phone. */
interface KnownOrder {
  /** What the last step has changed in its row. */
  step?: Partial<OrderListItem>;
  /** The whole row after that step, where this phone has taken it. */
  moved?: OrderListItem;
  /** What the row says of the refund that was asked for at that time, now that it is decided. */
  refund?: { askedAt: string; row: Partial<OrderListItem> };
  /** When its customer was told to come. */
  calledAt?: Date;
}

/** No list of the service lags behind so long: then its word counts again. */
const LONGEST_LAG_MS = 120_000;

const known = new Map<string, KnownOrder & { since: number }>();
listenToNewOwner(() => known.clear());

/** Called when something was done with an order: from now on every list shows it so, whatever the service says. */
export function noteOrder(orderId: string, news: KnownOrder): void {
  known.set(orderId, { ...knownOf(orderId), ...news, since: Date.now() });
  orderNoted.emit(orderId);
}

export function knownOf(orderId: string): KnownOrder {
  const order = known.get(orderId);
  return order && Date.now() - order.since < LONGEST_LAG_MS ? order : {};
}

/** So long after a step here the service's lists may lag behind. An order that they lack later was moved on elsewhere. */
export const USUAL_LAG_MS = 15_000;

/** What is known of the orders with which something was done within so short a time. */
export function knownWithin(ms: number): KnownOrder[] {
  return [...known.values()].filter(({ since }) => Date.now() - since < ms);
}

/** For every list of orders: none of them shows an order as it was before. */
export const FOLLOWS_ORDERS = {
  keyOf: orderKey,
  newest: newestOrder,
  follows: orderNoted,
  isShared: true,
};

function newestOrder(order: OrderItem): OrderItem {
  const { step, refund } = knownOf(order.id);
  let { raw } = order;
  if (step && progressOf({ ...raw, ...step }) > progressOf(raw)) raw = { ...raw, ...step };
  const isOpen = (raw.refundStatus ?? REFUND.none) <= REFUND.asked;
  if (refund && isOpen && isRefundDecided(order.id, raw.createTime))
    raw = { ...raw, ...refund.row };
  return raw === order.raw ? order : orderListItemToOrderItem(raw);
}

/** A customer who was refused may ask again for the same order: that is another request. */
export function isRefundDecided(orderId: string, askedAt = ''): boolean {
  const { refund } = knownOf(orderId);
  return refund !== undefined && askedAt <= refund.askedAt;
}

export function isCancelled(orderId: string): boolean {
  const { step = {} } = knownOf(orderId);
  return hasStatus({ raw: step }, ORDER_STATUS.cancelled);
}
