/** Days of the phone's own calendar. Services take and give them as "yyyyMMdd", pickers as "yyyy-MM-dd". */

export function pad2(value: number): string {
  return String(value).padStart(2, '0');
}

export function toCompactDay(date: Date): string {
  return `${date.getFullYear()}${pad2(date.getMonth() + 1)}${pad2(date.getDate())}`;
}

export function toDashDay(date: Date): string {
  return `${date.getFullYear()}-${pad2(date.getMonth() + 1)}-${pad2(date.getDate())}`;
}

/** The time of day, as "12:34:56". */
export function toClockTime(date: Date): string {
  return [date.getHours(), date.getMinutes(), date.getSeconds()].map(pad2).join(':');
}

/** "2027-01-05 12:34:56" */
export function toDayAndTime(date: Date): string {
  return `${toDashDay(date)} ${toClockTime(date)}`;
}

/** A moment that a service counts from 1970 on, in seconds or in milliseconds. */
export function fromEpoch(count: number): Date {
  return new Date(count > 1e12 ? count : count * 1000);
}

/** The start of the day that a "yyyyMMdd" text names, or nothing when it names none. */
export function fromCompactDay(text: string): Date | undefined {
  const parts = /^(\d{4})(\d{2})(\d{2})$/.exec(text);
  if (!parts) return undefined;
  const date = new Date(Number(parts[1]), Number(parts[2]) - 1, Number(parts[3]));
  return toCompactDay(date) === text ? date : undefined;
}

export function startOfDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate());
}

export function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
}

/** Who sells meals late is still making them after midnight: until then the day before isn't over. */
const LATE_UNTIL_HOUR = 6;

/** The days whose meals are being made now, the earlier first: early in the morning there are two. */
export function mealDays(now = new Date()): Date[] {
  const today = startOfDay(now);
  return now.getHours() < LATE_UNTIL_HOUR ? [addDays(today, -1), today] : [today];
}
