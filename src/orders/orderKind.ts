import type { OrderListItem } from '../api/orders/orders';

/** How a meal comes to its customer, as the service writes it. */
export const PICK_UP = { delivery: 0, self: 1, dineIn: 3 } as const;

/** Meals eaten at the shop have lists of their own. */
export type OrderListMode = 'takeout' | 'dinein';

/** Whatever the service does not name is brought to the door. */
export function pickUpOf(row: OrderListItem): number {
  return row.is_pick_up === PICK_UP.self || row.is_pick_up === PICK_UP.dineIn
    ? row.is_pick_up
    : PICK_UP.delivery;
}

/** The kind of list in which an order is at home. */
export function orderModeOf({ raw }: { raw: OrderListItem }): OrderListMode {
  return pickUpOf(raw) === PICK_UP.dineIn ? 'dinein' : 'takeout';
}
