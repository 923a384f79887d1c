import type { AccountInfo } from '../../api/accounts/accountInfo';
import type { OpenSettingSlot } from '../../api/shop/openingHours';
import { isSame, layOver, type RowKey } from '../../util/layOver';

/** Weekdays that are open at the same times, and those times. */
export interface OpenTimeGroup {
  /** From 1 for Monday to 7, in their order. */
  week_ids: number[];
  shop_open_setting: OpenTimeSlot[];
}

/** A span of the day. Its ends are empty until they were chosen. */
export type OpenTimeSlot = Required<{ [Name in keyof OpenSettingSlot]: string }>;

export const WEEKDAYS = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'];

export const EMPTY_SLOT: OpenTimeSlot = {
  begin_time: '',
  end_time: '',
  deadline: '',
  open_setting_support_days: '',
  pre_order: '0',
};

export const EMPTY_GROUP: OpenTimeGroup = { week_ids: [], shop_open_setting: [EMPTY_SLOT] };

export function weekdayIdToCn(day: number): string {
  return WEEKDAYS[day - 1] ?? '';
}

/** The days that a text like "周一、周三" names. */
export function parseWeekstrToIds(weekstr: string): number[] {
  return daysInOrder(weekstr.split(/[、,，]/).map((name) => WEEKDAYS.indexOf(name.trim()) + 1));
}

export function daysInOrder(days: readonly number[]): number[] {
  return [...new Set(days)].filter((day) => weekdayIdToCn(day)).sort((a, b) => a - b);
}

/** "1,2,3,": how the platform writes the days of a group. */
export function buildWeeksTrail(days: readonly number[]): string {
  return daysInOrder(days)
    .map((day) => `${day},`)
    .join('');
}

/** The opening hours of a shop; one empty group when it has none. */
export function parseAccountToOpenTimeGroups(account?: AccountInfo): OpenTimeGroup[] {
  if (account?.weeks_no?.length) {
    return account.weeks_no.map(({ weekstr = '', open_setting }) => ({
      week_ids: parseWeekstrToIds(weekstr),
      shop_open_setting: open_setting?.map(slotOf) ?? [EMPTY_SLOT],
    }));
  }
  const everyDay = account?.open_rules === '0' && account.open_setting;
  return everyDay
    ? [{ week_ids: [1, 2, 3, 4, 5, 6, 7], shop_open_setting: everyDay.map(slotOf) }]
    : [EMPTY_GROUP];
}

/** What the service left out stays empty. */
function slotOf(slot: OpenSettingSlot): OpenTimeSlot {
  const given = Object.entries(slot).filter(([, value]) => value !== undefined);
  return { ...EMPTY_SLOT, ...Object.fromEntries(given) };
}

/** "周一至周三、周五": runs of days by their first and last. */
export function formatDayRangeLabel(days: readonly number[]): string {
  const runs: number[][] = [];
  for (const day of days) {
    const run = runs.at(-1);
    if (run?.at(-1) === day - 1) run.push(day);
    else runs.push([day]);
  }
  return runs
    .map((run) => [run[0], ...(run.length > 1 ? run.slice(-1) : [])])
    .map((ends) => ends.map((day = 0) => weekdayIdToCn(day)).join('至'))
    .join('、');
}

/** "周一至周五 09:00-14:00 17:00-21:00", a line for each group that says anything. */
export function formatBusinessHoursLines(groups: readonly OpenTimeGroup[]): string[] {
  return groups
    .map(({ week_ids, shop_open_setting }) =>
      [formatDayRangeLabel(week_ids), ...shop_open_setting.filter(isComplete).map(formatSlot)]
        .join(' ')
        .trim(),
    )
    .filter(Boolean);
}

export function isComplete({ begin_time, end_time }: OpenTimeSlot): boolean {
  return !!begin_time && !!end_time;
}

export function formatSlot({ begin_time, end_time }: OpenTimeSlot): string {
  return `${begin_time}-${end_time}`;
}

/** The opening hours of a shop in one line; the empty text when nobody has set any. */
export function formatBusinessHoursRowSubtitle(account?: AccountInfo): string {
  return (
    account?.time_str ||
    formatBusinessHoursLines(parseAccountToOpenTimeGroups(account)).join(' ') ||
    (account?.open_time ?? '').trim()
  );
}

/** The groups as the platform stores them. */
export function serializeOpenTimeGroupsForApi(groups: readonly OpenTimeGroup[]) {
  return groups.map(({ week_ids, shop_open_setting }) => ({
    week_ids,
    weeks: buildWeeksTrail(week_ids),
    shop_open_setting,
  }));
}

/** The same as the account has them, once they are stored. */
export function hoursOfAccount(groups: readonly OpenTimeGroup[]): Partial<AccountInfo> {
  const weeks_no = groups.map(({ week_ids, shop_open_setting }) => ({
    weeks: buildWeeksTrail(week_ids),
    weekstr: week_ids.map(weekdayIdToCn).join('、'),
    open_setting: shop_open_setting,
  }));
  return { weeks_no, time_str: undefined, timeStr: undefined };
}

/**
 * Two phones may change the same hours: each day is as the one has it that touched it. A day that one of them
 * has closed stays closed, also when the other has changed its times.
 */
export function layHoursOver(
  now: readonly OpenTimeGroup[],
  opened: readonly OpenTimeGroup[],
  typed: readonly OpenTimeGroup[],
): readonly OpenTimeGroup[] {
  if (isSame(now, opened) || isSame(now, typed)) return typed;
  const groups: OpenTimeGroup[] = [];
  for (const { day, isOpen, slots } of layOver(daysOf(now), daysOf(opened), daysOf(typed), keyOf)) {
    const group = groups.find(({ shop_open_setting }) => isSame(shop_open_setting, slots));
    if (isOpen && group) group.week_ids.push(day);
    else if (isOpen) groups.push({ week_ids: [day], shop_open_setting: slots });
  }
  return groups;
}

function daysOf(groups: readonly OpenTimeGroup[]) {
  return WEEKDAYS.map((_, index) => {
    const day = index + 1;
    const group = groups.find(({ week_ids }) => week_ids.includes(day));
    return { day, isOpen: !!group, slots: group?.shop_open_setting ?? [] };
  });
}

const keyOf: RowKey = ({ day }) => (day ? String(day) : undefined);
