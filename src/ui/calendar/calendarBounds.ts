import { addDays, toDashDay } from '../../util/days';

/**
 * Calendar days as the date picker and its callers hold them: texts in the dash form "2027-01-05"
 * or the compact form "20270105". Both are accepted everywhere, and a date-time counts as its day.
 * An empty or absent bound is no bound.
 */
export type DateText = string | null | undefined;

/** How many days ahead the order list lets a merchant look. */
export const ORDER_LIST_CALENDAR_FORWARD_DAYS = 7;

export function normalizeYmdDash(text: DateText): string {
  if (!text) return '';
  if (text.includes('-')) return text.slice(0, 10);
  if (text.length < 8) return text;
  return `${text.slice(0, 4)}-${text.slice(4, 6)}-${text.slice(6, 8)}`;
}

/** Orders two days; a text that is no day comes before every day. */
export function compareYmd(a: DateText, b: DateText): number {
  const [left, right] = [comparableDay(a), comparableDay(b)];
  if (left === right) return 0;
  return left < right ? -1 : 1;
}

export function isCalendarDateBefore(a: DateText, b: DateText): boolean {
  return compareYmd(a, b) < 0;
}

export function isCalendarDateAfter(a: DateText, b: DateText): boolean {
  return compareYmd(a, b) > 0;
}

export function isCalendarDateDisabled(day: DateText, min?: DateText, max?: DateText): boolean {
  return (!!min && isCalendarDateBefore(day, min)) || (!!max && isCalendarDateAfter(day, max));
}

export function clampYmdToCalendarBounds(value: DateText, min?: DateText, max?: DateText): string {
  const day = normalizeYmdDash(value);
  if (!day) return '';
  if (min && isCalendarDateBefore(day, min)) return normalizeYmdDash(min);
  if (max && isCalendarDateAfter(day, max)) return normalizeYmdDash(max);
  return day;
}

/** Local midnight of the day, or nothing when the text is no date. */
export function parseCalendarDate(text: DateText): Date | undefined {
  const parts = /^(\d{4})(\d{2})(\d{1,2})/.exec((text ?? '').replaceAll('-', ''));
  return parts ? new Date(Number(parts[1]), Number(parts[2]) - 1, Number(parts[3])) : undefined;
}

export function localYmdDashPlusDays(days: number, from: Date = new Date()): string {
  return toDashDay(addDays(from, days));
}

export function canShowPrevCalendarMonth(viewMonth: Date, min?: DateText): boolean {
  const earliest = parseCalendarDate(min);
  return !earliest || monthNumber(viewMonth) > monthNumber(earliest);
}

export function canShowNextCalendarMonth(viewMonth: Date, max?: DateText): boolean {
  const latest = parseCalendarDate(max);
  return !latest || monthNumber(viewMonth) < monthNumber(latest);
}

/**
 * The first day of the month that a calendar opens on: the month of the value, or the current one,
 * held within the months of the bounds. When the bounds cross, the latest day wins.
 */
export function resolveCalendarViewMonth(value: DateText, max?: DateText, min?: DateText): Date {
  let month = parseCalendarDate(value) ?? new Date();
  const earliest = parseCalendarDate(min);
  if (earliest && monthNumber(earliest) > monthNumber(month)) month = earliest;
  const latest = parseCalendarDate(max);
  if (latest && monthNumber(latest) < monthNumber(month)) month = latest;
  return new Date(month.getFullYear(), month.getMonth(), 1);
}

export function getOrderListCalendarBounds(now: Date = new Date()): { maxDate: string } {
  return { maxDate: localYmdDashPlusDays(ORDER_LIST_CALENDAR_FORWARD_DAYS, now) };
}

function comparableDay(text: DateText): string {
  const digits = normalizeYmdDash(text).replaceAll('-', '');
  return digits.length >= 8 ? digits : '';
}

function monthNumber(date: Date): number {
  return date.getFullYear() * 12 + date.getMonth();
}
