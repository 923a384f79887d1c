import type { ShopCall } from '../core/call';
import { dayFrom } from '../core/dayFrom';
import { dashDay } from '../core/stamp';
import type { Offer } from './offers';
import { purchasesOf } from './purchases';

export interface DayState {
  /** 0 free, 1 bought by this shop, 2 sold out, 3 not offered. */
  status: 0 | 1 | 2 | 3;
  price?: string;
  activity_desc?: string;
}

/** The days of which there is something to say; every other is free at the offer's price. */
export function daysOf(call: ShopCall, offer: Offer): Record<string, DayState> {
  const days: Record<string, DayState> = {};
  const put = (from: number, count: number, state: DayState) => {
    for (let day = from; day < from + count; day += 1)
      days[dashDay(dayFrom(call.now, day))] = state;
  };
  // A quiet week costs less.
  const price = String(offer.price - 20);
  put(20, 5, { status: 0, price, activity_desc: '特惠' });
  put(8, 2, { status: 2 });
  put(30, 4, { status: 3 });

  const paid = purchasesOf(call).filter(
    (purchase) => purchase.status === '1' && purchase.offer === offer,
  );
  for (const { start, end } of paid) {
    for (let day = new Date(`${start}T12:00`); dashDay(day) <= end; day = dayFrom(day, 1)) {
      days[dashDay(day)] = { status: 1 };
    }
  }
  return days;
}

/** The first day decides. */
export function priceOn(days: Record<string, DayState>, start: string, offer: Offer): number {
  return Number(days[start]?.price ?? offer.price);
}
