import { addDays, fromCompactDay, mealDays, toCompactDay } from '../util/days';
import type { OrderListMode } from './orderKind';
import type { OrderListScope } from './orderPaging';

type Filter = Omit<OrderListScope, 'startDate' | 'endDate'>;

const TAKEOUT_FILTERS = {
  全部: { is_pick_up: 101, status: '0' },
  未完成: { is_pick_up: 101, status: '1001' },
  已完成: { is_pick_up: 101, status: '2002' },
  退款单: { isNeedHandle: '0' },
} satisfies Record<string, Filter>;

const DINE_IN_FILTERS = {
  待制作: { is_pick_up: 3, status: '1001' },
  待领取: { is_pick_up: 3, status: '2001' },
  已取餐: { is_pick_up: 3, status: '3001' },
} satisfies Record<string, Filter>;

type TakeoutSegment = keyof typeof TAKEOUT_FILTERS;
type DineInSegment = keyof typeof DINE_IN_FILTERS;

export const TAKEOUT_SEGMENTS = Object.keys(TAKEOUT_FILTERS) as TakeoutSegment[];
export const DINE_IN_SEGMENTS = Object.keys(DINE_IN_FILTERS) as DineInSegment[];

/** What the merchant chose to see on the order tab. Days are "yyyyMMdd". */
export interface OrderChoice {
  mode: OrderListMode;
  takeoutSegment: TakeoutSegment;
  dineInSegment: DineInSegment;
  /** One day alone; without it, today and yesterday. */
  day?: string;
  today: string;
}

export function orderScopeOf(choice: OrderChoice): OrderListScope {
  const { mode, takeoutSegment, dineInSegment, day, today } = choice;
  const filter: Filter =
    mode === 'dinein' ? DINE_IN_FILTERS[dineInSegment] : TAKEOUT_FILTERS[takeoutSegment];
  // Early in the morning, whoever ordered before midnight still waits at a table.
  const isLate = mode === 'dinein' && day === today && mealDays().length > 1;
  const startDate = day && !isLate ? day : dayBefore(today);
  return { startDate, endDate: day ?? today, ...filter };
}

function dayBefore(day: string): string {
  return toCompactDay(addDays(fromCompactDay(day) ?? new Date(), -1));
}
