import { exact, readBy, recordReader, trimmedText } from '../read';

/** A span of the day in which a shop takes orders. */
export type OpenSettingSlot = ReturnType<typeof readSlot>;

/** The spans that hold for a group of weekdays. */
export type WeeksNoEntry = ReturnType<typeof readWeekdays>;

const preOrder = trimmedText('pre_order');

const readSlot = recordReader({
  begin_time: trimmedText('begin_time'),
  end_time: trimmedText('end_time'),
  deadline: trimmedText('deadline'),
  open_setting_support_days: trimmedText('open_setting_support_days'),
  pre_order: (slot) => preOrder(slot) || '0',
});

/** The slots of a list; nothing when there are none. */
export function normalizeOpenSettingSlotsFromApi(slots: unknown): OpenSettingSlot[] | undefined {
  return Array.isArray(slots) && slots.length > 0 ? slots.map(readSlot) : undefined;
}

const readWeekdays = recordReader({
  weeks: trimmedText('weeks'),
  weekstr: trimmedText('weekstr', exact('weekStr')),
  open_setting: readBy(normalizeOpenSettingSlotsFromApi, 'open_setting'),
});

/** The groups of weekdays that say anything; nothing when none does. */
export function normalizeWeeksNoFromApi(weeks: unknown): WeeksNoEntry[] | undefined {
  if (!Array.isArray(weeks)) return undefined;
  const telling = weeks
    .map(readWeekdays)
    .filter((weekdays) => weekdays.weekstr || weekdays.weeks || weekdays.open_setting);
  return telling.length > 0 ? telling : undefined;
}
