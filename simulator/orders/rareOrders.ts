import type { Order } from './order';
import type { OrderBook } from './orderBook';

/** An order comes in for each state that a shop seldom sees. */
export function placeRareOrders(book: OrderBook, now: Date): void {
  const states: Partial<Order>[] = [
    { kind: 0, status: 2001, mealMade: true },
    { kind: 0, status: 2003, mealMade: true },
    { kind: 0, status: 1000 },
    { kind: 3, bookedFor: new Date(now.getTime() + 2 * 3_600_000) },
  ];
  for (const state of states) {
    for (const order of book.arrive(1)) Object.assign(order, state);
  }
}
