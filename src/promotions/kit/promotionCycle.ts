import type { PromotionTimeSetting } from '../../api/promotions/storePromotion';
import {
  type ApiRecord,
  asApiRecord,
  entriesOf,
  isApiRecord,
  parseJsonIfString,
} from '../../api/values';
import { leadingInt } from '../../util/numbers';
import { textOf } from '../../util/text';
import { detailFirstString } from './detailText';
import { type TimeSlot, timeSlotsFault } from './timeSlots';

/** When a promotion counts between its start and its end, as a form holds it. */
export interface PromotionCycle {
  /** 1 every day, 2 on chosen weekdays. */
  openType: 1 | 2;
  /** 1 all day, 2 in chosen slots. */
  openTimeType: 1 | 2;
  /** Sunday is 0. */
  weekApis: readonly number[];
  /** Never empty. */
  timeSlots: readonly TimeSlot[];
}

export const MAX_TIME_SLOTS = 3;

export const BLANK_SLOT: TimeSlot = { begin: '', end: '' };
const FIRST_SLOT: TimeSlot = { begin: '09:00', end: '10:00' };
const WHOLE_DAY: TimeSlot = { begin: '00:00', end: '24:00' };

export const EVERY_DAY: PromotionCycle = {
  openType: 1,
  openTimeType: 1,
  weekApis: [],
  timeSlots: [FIRST_SLOT],
};

export const WEEKDAY_CHIPS = [
  { label: '周一', api: 1 },
  { label: '周二', api: 2 },
  { label: '周三', api: 3 },
  { label: '周四', api: 4 },
  { label: '周五', api: 5 },
  { label: '周六', api: 6 },
  { label: '周日', api: 0 },
] as const;

/** What keeps a promotion from being published with this cycle, as the merchant reads it. */
export function cycleFault(cycle: PromotionCycle): string | undefined {
  if (cycle.openType === 1) return undefined;
  if (cycle.weekApis.length === 0) return '请选择生效周期';
  return cycle.openTimeType === 1 ? undefined : timeSlotsFault(cycle.timeSlots);
}

/** The cycle as it is sent. */
export function buildReduceTimeSettingValue(cycle: PromotionCycle): PromotionTimeSetting {
  const { openType, openTimeType, weekApis, timeSlots } = cycle;
  if (openType === 1) return '';
  const slots = openTimeType === 1 ? [WHOLE_DAY] : timeSlots;
  return {
    weeks: [...weekApis].sort((a, b) => a - b).join(),
    times: slots.map(({ begin, end }) => ({
      begin_time: begin.trim(),
      end_time: toEndOfDay(end.trim()),
    })),
  };
}

/** The cycle of a saved promotion. */
export function parseTimePromoCycleFromDetail(detail: ApiRecord): PromotionCycle {
  if (detailFirstString(detail, ['open_type', 'openType']).trim() !== '2') return EVERY_DAY;

  const { weeks, times } = timeSettingOf(detail);
  const slots = entriesOf(times).filter(isApiRecord).map(savedSlot);
  const [only] = slots;
  const isAllDay =
    slots.length === 1 && only?.begin === WHOLE_DAY.begin && only.end === WHOLE_DAY.end;
  return {
    openType: 2,
    openTimeType: isAllDay ? 1 : 2,
    weekApis: weekdaysOf(weeks),
    timeSlots: slots.length > 0 ? slots : [FIRST_SLOT],
  };
}

/** The days in a text such as "0,3,1". Some answers call Sunday 7. */
export function weekdaysOf(weeks: unknown): number[] {
  const days = textOf(weeks)
    .split(',')
    .flatMap((day) => leadingInt(day) ?? []);
  return [...new Set(days.filter((day) => day >= 0 && day <= 7).map((day) => day % 7))];
}

/** On which weekdays a saved promotion counts, and when on them. Some answers carry it as JSON text. */
export function timeSettingOf({ time_setting, timeSetting }: ApiRecord): ApiRecord {
  return asApiRecord(parseJsonIfString(time_setting ?? timeSetting));
}

function savedSlot({ begin_time, beginTime, end_time, endTime }: ApiRecord): TimeSlot {
  return {
    begin: withoutSeconds(begin_time ?? beginTime) || FIRST_SLOT.begin,
    end: toEndOfDay(withoutSeconds(end_time ?? endTime)) || FIRST_SLOT.end,
  };
}

function withoutSeconds(time: unknown): string {
  return textOf(time).trim().slice(0, 5);
}

function toEndOfDay(end: string): string {
  return end === '23:59' ? WHOLE_DAY.end : end;
}
