import { dayFrom } from '../core/dayFrom';
import { dayOf } from '../core/stamp';
import type { Order } from '../orders/order';
import { moneyOf } from '../orders/orderMoney';

/** What some orders come to, in cents. A refund counts on the day of its order. */
export interface Sums {
  orders: Order[];
  refunded: Order[];
  goods: number;
  packing: number;
  turnover: number;
  deducted: number;
  income: number;
}

export function sumUp(orders: Order[]): Sums {
  const sums = {
    orders,
    refunded: orders.filter(({ complaint }) => complaint?.repaid),
    ...{ goods: 0, packing: 0, turnover: 0, deducted: 0, income: 0 },
  };
  for (const order of orders) {
    const money = moneyOf(order);
    sums.goods += money.goods;
    sums.packing += money.packing;
    sums.turnover += money.turnover;
    sums.deducted += money.deducted;
    sums.income += money.income;
  }
  return sums;
}

/** The same day by day, the newest first. */
export function sumUpDays(orders: Order[]): (Sums & { day: string })[] {
  const days = new Map<string, Order[]>();
  for (const order of orders) {
    const day = dayOf(order.paidAt);
    days.set(day, [...(days.get(day) ?? []), order]);
  }
  return [...days]
    .map(([day, ofDay]) => ({ day, ...sumUp(ofDay) }))
    .sort((a, b) => Number(b.day) - Number(a.day));
}

/** The platform pays on the second day after: until then the money of a day is pending. */
export function isSettled(day: string, now: Date): boolean {
  return day < dayOf(dayFrom(now, -1));
}
