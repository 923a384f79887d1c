import { addDays, startOfDay, toDashDay } from '../../util/days';
import type { BenefitTimeDic } from './benefitDays';

/** Packages are booked from today to the end of the month that lies so many months ahead. */
const MONTHS_AHEAD = 17;

export interface CalendarMonth {
  year: number;
  /** Counted from 0. */
  month: number;
}

export const formatGearPayYmd = toDashDay;

/** The start of the day that a text as "2027-01-05" names. */
export function parseGearPayYmd(day: string): Date {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  return new Date(year, month - 1, date);
}

export function isDateBefore(reference: Date, date: Date): boolean {
  return startOfDay(date) < startOfDay(reference);
}

export function isDateAfter(reference: Date, date: Date): boolean {
  return startOfDay(date) > startOfDay(reference);
}

/** The last day that can be booked. It once was six months ahead. */
export function dateSixMonthsLaterLastDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth() + MONTHS_AHEAD + 1, 0);
}

/** This month and those after it, to the month of the last day. */
export function enumerateGearPayCalendarMonths(end: Date, today = new Date()): CalendarMonth[] {
  const monthOf = (date: Date) => date.getFullYear() * 12 + date.getMonth();
  const count = Math.max(0, monthOf(end) - monthOf(today) + 1);
  return Array.from({ length: count }, (_, index) => {
    const first = new Date(today.getFullYear(), today.getMonth() + index, 1);
    return { year: first.getFullYear(), month: first.getMonth() };
  });
}

/**
 * The last day of a package that begins on a day: it ends early before a day that is not free, and
 * with the last day that can be booked.
 */
export function computeGearRangeEndYmd(
  startYmd: string,
  dayCount: number,
  dicTime: BenefitTimeDic,
): string {
  const start = parseGearPayYmd(startYmd);
  const last = dateSixMonthsLaterLastDay(new Date());
  const wanted = Math.max(1, Math.floor(dayCount) || 1);
  let end = start;
  for (let days = 1; days < wanted; days += 1) {
    const next = addDays(start, days);
    // A status that is no number says nothing, so the day counts as free.
    if (isDateAfter(last, next) || dicTime[toDashDay(next)]?.status) break;
    end = next;
  }
  return toDashDay(end);
}
