import { activityTimeText, parsePromoDateTimeLoose } from './activityTimes';

/** From when to when a promotion runs, as "2024-05-01 09:30"; empty until it is chosen. */
export interface ActivityPeriod {
  begin: string;
  end: string;
}

/** A bound is picked in two steps: the day on a calendar, then the time of day on a wheel. */
export interface Picking {
  bound: keyof ActivityPeriod;
  phase: 'date' | 'time';
  /** What the calendar or wheel begins with. */
  value: Date;
}

export function startPicking(
  period: ActivityPeriod,
  bound: keyof ActivityPeriod,
  now: Date,
): Picking {
  const begin = parsePromoDateTimeLoose(period.begin);
  const value =
    bound === 'end'
      ? (parsePromoDateTimeLoose(period.end) ?? begin ?? now)
      : begin && begin >= now
        ? begin
        : now;
  return { bound, phase: 'date', value };
}

/** The first day on offer. */
export function earliestDay({ begin }: ActivityPeriod, { bound }: Picking, now: Date): Date {
  return (bound === 'end' && parsePromoDateTimeLoose(begin)) || now;
}

/** The picked day at the time of day that stood there before. */
export function mergePickedDateKeepTime(day: Date, time: Date): Date {
  const merged = new Date(day);
  merged.setHours(time.getHours(), time.getMinutes(), 0, 0);
  return merged;
}

/**
 * The period with its new bound; nothing when it would end before it begins. But an end that is past, as a
 * copy comes with, holds back no new start: it is picked anew.
 */
export function withBound(
  period: ActivityPeriod,
  bound: keyof ActivityPeriod,
  moment: Date,
  now: Date,
): ActivityPeriod | undefined {
  const changed = { ...period, [bound]: activityTimeText(moment) };
  const begin = parsePromoDateTimeLoose(changed.begin);
  const end = parsePromoDateTimeLoose(changed.end);
  if (!begin || !end || begin <= end) return changed;
  return bound === 'begin' && end < now ? { ...changed, end: '' } : undefined;
}
