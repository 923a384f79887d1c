import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { accountToEdit, saveAccount } from '../../shop/editAccount';
import {
  daysInOrder,
  EMPTY_GROUP,
  EMPTY_SLOT,
  formatSlot,
  hoursOfAccount,
  isComplete,
  layHoursOver,
  type OpenTimeGroup,
  type OpenTimeSlot,
} from '../../shop/hours/openTimeGroups';
import { type StoredHours, storedHours, storeHours } from '../../shop/hours/storedHours';
import { formatHHmm, parseHHmm } from '../../shop/hours/timeOfDay';
import { showTip } from '../../ui/dialogs';
import { showToast } from '../../ui/toast';
import { changesSince } from '../../util/changesSince';
import { changedAt, withoutAt } from '../../util/listParts';
import { CATEGORY } from '../category/manageCategory';

interface BusinessHoursState {
  groups: readonly OpenTimeGroup[];
  /** The end of a span that is being chosen. */
  wheel?: SlotPlace & { end: SlotEnd; time: number };
}

interface SlotPlace {
  group: number;
  slot: number;
}

type SlotEnd = 'begin_time' | 'end_time';

export type BusinessHours = ReturnType<typeof createBusinessHours>;

/** Names the save for `useActing`. */
export const HOURS = 'opening hours';

/** The hours as their form begins with them. The category of the shop is saved along with them. */
export const hoursToEdit = () => accountToEdit((on) => on === HOURS || on === CATEGORY);

const MOST_GROUPS = 7;
const MOST_SLOTS = 3;
const FIRST_TIMES = { begin_time: 9 * 60, end_time: 21 * 60 };

/** The opening hours of a shop, by groups of weekdays, while they are being changed. */
export function createBusinessHours(shop: AccountInfo) {
  const opened = storedHours(shop);
  const store = createStore<BusinessHoursState>(() => ({ groups: opened.groups }));
  const { getState, setState } = store;
  const changes = changesSince<StoredHours>(opened, (now, before, typed) => ({
    ...now,
    groups: layHoursOver(now.groups, before.groups, typed.groups),
  }));

  return {
    store,
    toggleDay,
    addGroup,
    removeGroup,
    addSlot,
    removeSlot,
    chooseTimes: (place: SlotPlace) => openWheel(place, 'begin_time'),
    confirmTime,
    closeWheel: () => setState({ wheel: undefined }),
    save,
  };

  function toggleDay(index: number, day: number): void {
    const { groups } = getState();
    const holder = groups.findIndex(({ week_ids }) => week_ids.includes(day));
    if (holder !== -1 && holder !== index) {
      showTip('提示', '请不要重复选择营业日～');
      return;
    }
    changeGroup(index, ({ week_ids }) => ({
      week_ids:
        holder === index
          ? week_ids.filter((other) => other !== day)
          : daysInOrder([...week_ids, day]),
    }));
  }

  function addGroup(): void {
    const { groups } = getState();
    if (groups.length >= MOST_GROUPS) showTip('提示', '已达最大值～');
    else setState({ groups: [...groups, EMPTY_GROUP] });
  }

  function removeGroup(index: number): void {
    const { groups } = getState();
    if (groups.length === 1) showTip('提示', '最少添加一个营业日～');
    else setState({ groups: withoutAt(groups, index) });
  }

  function addSlot(index: number): void {
    changeGroup(index, ({ shop_open_setting: slots }) => {
      if (slots.length < MOST_SLOTS) return { shop_open_setting: [...slots, EMPTY_SLOT] };
      showTip('提示', '已达最大值～');
      return {};
    });
  }

  function removeSlot({ group, slot }: SlotPlace): void {
    changeGroup(group, ({ shop_open_setting: slots }) => {
      if (slots.length > 1) return { shop_open_setting: withoutAt(slots, slot) };
      showTip('提示', '最少添加一个营业时段～');
      return {};
    });
  }

  /** First the beginning, then the end of a span. */
  function openWheel(place: SlotPlace, end: SlotEnd): void {
    const time = parseHHmm(slotAt(place)?.[end] ?? '') ?? FIRST_TIMES[end];
    setState({ wheel: { ...place, end, time } });
  }

  function confirmTime(time: number): void {
    const { wheel } = getState();
    if (!wheel) return;
    setTime(wheel, time);
    if (wheel.end === 'begin_time') openWheel(wheel, 'end_time');
    else setState({ wheel: undefined });
  }

  function setTime({ group, slot: index, end }: SlotPlace & { end: SlotEnd }, time: number): void {
    changeGroup(group, ({ shop_open_setting: slots }) => {
      const slot = { ...EMPTY_SLOT, ...slots[index], [end]: formatHHmm(time) };
      const fault = faultOf(slot, withoutAt(slots, index));
      if (fault) showTip('提示', fault);
      return fault ? {} : { shop_open_setting: changedAt(slots, index, slot) };
    });
  }

  function slotAt({ group, slot }: SlotPlace): OpenTimeSlot | undefined {
    return getState().groups[group]?.shop_open_setting[slot];
  }

  function changeGroup(
    index: number,
    change: (group: OpenTimeGroup) => Partial<OpenTimeGroup>,
  ): void {
    const { groups } = getState();
    const group = groups[index];
    if (group) setState({ groups: changedAt(groups, index, change(group)) });
  }

  /** Calls back once the hours are stored. */
  async function save(onSaved: () => void): Promise<void> {
    const { groups } = getState();
    const isWhole = groups.every(
      ({ week_ids, shop_open_setting: slots }) =>
        week_ids.length > 0 && slots.length > 0 && slots.every(isComplete),
    );
    await saveAccount({
      on: HOURS,
      about: '营业时间',
      fault: isWhole ? undefined : '请完善营业时段～',
      partOf: storedHours,
      changes,
      typed: { ...opened, groups },
      send: storeHours,
      toAccount: (hours) => hoursOfAccount(hours.groups),
      onSaved() {
        showToast('已保存');
        onSaved();
      },
    });
  }
}

/** Spans may touch, but not overlap. */
function faultOf(slot: OpenTimeSlot, others: readonly OpenTimeSlot[]): string | undefined {
  if (!isComplete(slot)) return undefined;
  const period = periodOf(slot);
  if (!period) return '时间格式设置错误～';
  if (period.start >= period.end) return '开始时间不能大于结束时间～';
  for (const other of others.map(periodOf)) {
    if (other && overlapsTimePeriod(period, other)) {
      const taken = { begin_time: formatHHmm(other.start), end_time: formatHHmm(other.end) };
      return `与${formatSlot({ ...slot, ...taken })}时段有重叠～`;
    }
  }
  return undefined;
}

interface Period {
  start: number;
  end: number;
}

function periodOf({ begin_time, end_time }: OpenTimeSlot): Period | undefined {
  const start = parseHHmm(begin_time);
  const end = parseHHmm(end_time);
  return start === undefined || end === undefined ? undefined : { start, end };
}

function overlapsTimePeriod(one: Period, other: Period): boolean {
  return one.start < other.end && other.start < one.end;
}
