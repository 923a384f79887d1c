import { isBlank } from '../../util/text';

/** A part of the day, as "09:00" to "10:00". The minute in which it ends belongs to it. */
export interface TimeSlot {
  begin: string;
  end: string;
}

const END_OF_DAY = 24 * 60;

/** A bound of a slot as it was picked. Midnight is where a day ends, too. */
export function pickedBound(bound: keyof TimeSlot, time: string): Partial<TimeSlot> {
  return { [bound]: bound === 'end' && time === '00:00' ? '24:00' : time };
}

/** What is wrong with the slots of a promotion, as the merchant reads it; nothing when they can stay. */
export function timeSlotsFault(slots: readonly TimeSlot[]): string | undefined {
  for (const { begin, end } of slots) {
    if (isBlank(begin) || isBlank(end)) return '请完善生效时段';
    const fault = hmSlotValidationIssue(begin, end);
    if (fault) return FAULT_TEXTS[fault];
  }
  const overlapping = slots
    .flatMap((slot, index) => slots.slice(index + 1).map((other) => [slot, other] as const))
    .find(([a, b]) => timeRangesOverlapHm(a.begin, a.end, b.begin, b.end));
  return overlapping && `与${overlapping[1].begin}-${overlapping[1].end}时段有重叠～`;
}

const FAULT_TEXTS = {
  bad_format: '时间格式设置错误～',
  bad_order: '开始时间不能大于结束时间～',
};

export function hmSlotValidationIssue(
  begin: string,
  end: string,
): keyof typeof FAULT_TEXTS | undefined {
  const from = minuteOfDay(begin);
  const to = minuteOfDay(end);
  if (from === undefined || to === undefined) return 'bad_format';
  return from < to ? undefined : 'bad_order';
}

/** Whether two slots share a minute: those that touch do. */
export function timeRangesOverlapHm(
  begin1: string,
  end1: string,
  begin2: string,
  end2: string,
): boolean {
  const [from1, to1, from2, to2] = [begin1, end1, begin2, end2].map(minuteOfDay);
  if (from1 === undefined || to1 === undefined || from2 === undefined || to2 === undefined) {
    return false;
  }
  return Math.max(from1, from2) < Math.min(afterMinute(to1), afterMinute(to2));
}

function afterMinute(minute: number): number {
  return Math.min(minute + 1, END_OF_DAY);
}

/** "9:00" is 540 and "24:00" the end of the day; nothing for what is no time of day. */
function minuteOfDay(text: string): number | undefined {
  const parts = /^(\d{1,2}):(\d\d)$/.exec(text.trim());
  const minutes = Number(parts?.[2]);
  const total = Number(parts?.[1]) * 60 + minutes;
  return minutes < 60 && total <= END_OF_DAY ? total : undefined;
}
