import { addDays, toCompactDay } from '../util/days';

/** Days as the settlement services give them: "20240501" or "2024-05-01", at times with an hour. */
const SENT_DAY = /^\s*(\d{4})-?(\d{2})-?(\d{2}).*$/s;

/** "2024.05.01"; a text that names no day stays as it is, here and below. */
export function yyyyMmDdToDotDisplay(day = ''): string {
  return day.replace(SENT_DAY, '$1.$2.$3');
}

/** "05.01" */
export function yyyyMmDdToMonthDay(day = ''): string {
  return day.replace(SENT_DAY, '$2.$3');
}

/** "2024-05-01" */
export function settleHistoryDateToDash(day = ''): string {
  return day.replace(SENT_DAY, '$1-$2-$3');
}

/** So many days from today, as "20240501". */
export function localYyyyMmDdDaysOffset(days: number): string {
  return toCompactDay(addDays(new Date(), days));
}

/** The month of a date, as far as it has come. */
export function monthRangeYyyyMmddFromAnchor(date: Date): { start_date: string; end_date: string } {
  const start_date = toCompactDay(new Date(date.getFullYear(), date.getMonth(), 1));
  const last = toCompactDay(new Date(date.getFullYear(), date.getMonth() + 1, 0));
  const today = toCompactDay(new Date());
  const isCurrent = start_date.slice(0, 6) === today.slice(0, 6);
  return { start_date, end_date: isCurrent ? today : last };
}
