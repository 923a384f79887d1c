import { Refusal } from '../core/refusal';
import type { Extra } from '../goods/recipes';
import type { Complaint } from './complaint';
import type { Customer } from './customers';

export interface Order {
  id: string;
  /** The number on the ticket, counted anew every day. */
  shortNum: number;
  kind: OrderKind;
  status: OrderStatus;
  mealMade: boolean;
  placedAt: Date;
  paidAt: Date;
  /** When a booked meal is wanted; every other is wanted at once. */
  bookedFor?: Date;
  customer: Customer;
  remark: string;
  goods: GoodsLine[];
  /** What it cost less, and why. The prices of its goods say so already. */
  deals?: string[];
  packingFee: number;
  deliveryFee: number;
  complaint?: Complaint;
  /** When its ticket was printed again by hand. */
  prints: Date[];
  /** When the customer was told to come for the meal. */
  notifiedAt?: Date;
  handover?: Handover;
}

/** 0 is brought to the customer, 1 picked up, 3 eaten in the shop. */
export type OrderKind = 0 | 1 | 3;

/**
 * 1000 unpaid, 1001 under way, 2001 made and waiting for a guest, or for a rider, 2002 finished, 2003 with a rider,
 * 3001 taken by a guest, 9000 cancelled.
 */
type OrderStatus = 1000 | 1001 | 2001 | 2002 | 2003 | 3001 | 9000;

export interface GoodsLine {
  name: string;
  quantity: number;
  price: number;
  /** Chosen without a price, such as how hot it shall be. */
  choices: string[];
  extras: Extra[];
}

interface Handover {
  at: Date;
  by: 'customer' | 'shop';
  confirmType: string;
}

/** Meals that are wanted at once are late after this time. */
const MINUTES_TO_MAKE = 25;

/** The day on which an order was paid, "yyyyMMdd": every id begins with it. */
export function paidOn(id: string): string | undefined {
  return /^\d{16,}$/.test(id) ? `20${id.slice(0, 6)}` : undefined;
}

/** What one of these costs with its extras. */
export function unitPrice({ price, extras }: GoodsLine): number {
  return extras.reduce((sum, extra) => sum + extra.price, price);
}

export function goodsLineTotal(line: GoodsLine): number {
  return line.quantity * unitPrice(line);
}

export function orderTotal(order: Order): number {
  const goods = order.goods.reduce((sum, line) => sum + goodsLineTotal(line), 0);
  return goods + order.packingFee + order.deliveryFee;
}

export function isOpen({ status }: Order): boolean {
  return status === 1001 || status === 2001;
}

export function isToMake(order: Order): boolean {
  return order.status === 1001 && !order.mealMade;
}

/** The moment for which the meal is wanted. */
export function wantedAt(order: Order): Date {
  return order.bookedFor ?? order.paidAt;
}

/** The moment from which the kitchen is late. */
export function dueAt(order: Order): Date {
  return order.bookedFor ?? new Date(order.paidAt.getTime() + MINUTES_TO_MAKE * 60_000);
}

/** The meal is ready, and a customer who comes for it is told so. */
export function makeMeal(order: Order, now: Date): void {
  if (!isToMake(order)) throw new Refusal('该订单已出餐或已取消');
  order.mealMade = true;
  if (order.kind !== 0) order.notifiedAt = now;
  if (order.kind === 3) order.status = 2001;
}

/** A guest of the shop took the meal. */
export function takeMeal(order: Order, now: Date): void {
  if (order.status !== 2001) throw new Refusal('该订单不是待领取状态');
  handOver(order, now, 'shop', '1');
}

export function confirmDelivery(order: Order): void {
  if (order.kind === 3 || order.status !== 1001) throw new Refusal('该订单不能确认送达');
  order.mealMade = true;
  order.status = 2002;
}

/** Somebody came for the meal at the counter. */
export function handOver(order: Order, now: Date, by: Handover['by'], confirmType: string): void {
  if (order.kind === 0 || !isOpen(order)) throw new Refusal('该订单已取餐或已取消');
  order.mealMade = true;
  order.status = order.kind === 3 ? 3001 : 2002;
  order.handover = { at: now, by, confirmType };
}
