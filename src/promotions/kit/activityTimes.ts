import { fromEpoch, pad2, toDashDay, toDayAndTime } from '../../util/days';

/** The forms hold the start and end of a promotion as "2024-05-01 09:30", in the phone's own time. */
export function activityTimeText(moment: Date): string {
  return `${toDashDay(moment)} ${timeText(moment)}`;
}

/** "09:30" */
export function timeText(moment: Date): string {
  return `${pad2(moment.getHours())}:${pad2(moment.getMinutes())}`;
}

/** The moment that such a text names, with seconds or without; nothing when it has another form. */
export function parsePromoDateTimeLoose(text: string): Date | undefined {
  const parts = /^(\d{4})-(\d\d)-(\d\d)[ T](\d\d):(\d\d)(?::(\d\d))?$/.exec(text.trim());
  if (!parts) return undefined;
  const [year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0] = parts
    .slice(1)
    .map((part) => Number(part ?? 0));
  return new Date(year, month - 1, day, hour, minute, second);
}

/** As 满减 and coupons are sent: with seconds. */
export function normalizeDateTimeForPromoApi(text: string): string {
  const trimmed = text.trim();
  return /^\d{4}-\d\d-\d\d \d\d:\d\d$/.test(trimmed) ? `${trimmed}:00` : trimmed;
}

/** As group-buys and time-limited promotions are sent: without. */
export function normalizeDateTimeForTimePromoApi(text: string): string {
  const parts = /^(\d{4}-\d\d-\d\d)[ T](\d\d:\d\d)/.exec(text.trim());
  return parts ? `${parts[1]} ${parts[2]}` : text.trim();
}

/** "2024-05-01 09:30:15"; a dash for what is no moment. */
export function formatYmdHmsLocal(moment: Date): string {
  return Number.isNaN(moment.getTime()) ? '-' : toDayAndTime(moment);
}

/** A moment as lists show it. Some come as seconds or milliseconds since 1970. */
export function timeCell(value = ''): string {
  const text = value.trim();
  return /^(\d{10}|\d{13})$/.test(text) ? formatYmdHmsLocal(fromEpoch(Number(text))) : text || '-';
}
