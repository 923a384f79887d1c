import { addDays, fromEpoch, pad2, toClockTime, toDashDay, toDayAndTime } from '../util/days';

/**
 * When a row of a list is from, in few characters: "09:05" today, "昨天", else "3-07". Services count
 * moments in seconds or in milliseconds.
 */
export function formatRowTime(moment: number | undefined, today: Date): string {
  if (!moment || !Number.isFinite(moment)) return '';
  const date = fromEpoch(moment);
  if (toDashDay(date) === toDashDay(today)) return toClockTime(date).slice(0, 5);
  if (toDashDay(date) === toDashDay(addDays(today, -1))) return '昨天';
  return `${date.getMonth() + 1}-${pad2(date.getDate())}`;
}

/** "2027-03-07 09:05" */
export function formatFullTime(moment: number | undefined): string {
  if (!moment || !Number.isFinite(moment)) return '';
  return toDayAndTime(fromEpoch(moment)).slice(0, 16);
}
