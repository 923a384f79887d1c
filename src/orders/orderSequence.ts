import { digitsOnly, textOf } from '../util/text';
import type { OrderItem } from './orderItem';

/** Pick-up numbers that fall by more than this from one order to the next leave a gap. */
const MARK_GAP = 10;

/** What an order says about its place in the day's list. What it doesn't say is absent. */
export interface Place {
  /** The digits of its time; a later order has the greater text. */
  sortKey?: string;
  /** The time as the service writes it: pins a page to this order. */
  cursor?: string;
  mark?: PickUpMark;
}

/** Each kind of order counts its own pick-up numbers. */
interface PickUpMark {
  number: number;
  kind: string;
}

export function placeOf(item: OrderItem): Place {
  const time = textOf(item.raw.statusPaidTime) || item.occurredAt || textOf(item.raw.create_time);
  return { sortKey: digitsOnly(time) || undefined, cursor: time || undefined, mark: markOf(item) };
}

function markOf(item: OrderItem): PickUpMark | undefined {
  const digits = /\d+/.exec(item.markCode)?.[0];
  return digits === undefined
    ? undefined
    : { number: Number(digits), kind: textOf(item.raw.is_pick_up) };
}

/** The place of the last order shown; what that order doesn't say stays as it was. */
export function placeAfter(last: Place, item: OrderItem): Place {
  const { sortKey = last.sortKey, cursor = last.cursor, mark = last.mark } = placeOf(item);
  return { sortKey, cursor, mark };
}

/** Whether an order may follow the last one shown, on the day being listed ("yyyyMMdd"). */
export function canFollow(last: Place, day: string, item: OrderItem): boolean {
  const { sortKey } = placeOf(item);
  if (!sortKey) return true;
  const isOfDay = sortKey.length < 14 || sortKey.startsWith(day);
  return isOfDay && (!last.sortKey || sortKey <= last.sortKey);
}

/** Whether orders seem to be missing between a pick-up number and the next order. */
export function orderPageSkipsMarks(mark: PickUpMark | undefined, item?: OrderItem): boolean {
  const next = item && markOf(item);
  return !!mark && !!next && mark.kind === next.kind && mark.number - next.number > MARK_GAP;
}

/** The orders before the first gap, and those beyond it. */
export function contiguousOrderPrefix(
  mark: PickUpMark | undefined,
  items: OrderItem[],
): { kept: OrderItem[]; beyondGap: OrderItem[] } {
  let running = mark;
  const gap = items.findIndex((item) => {
    if (orderPageSkipsMarks(running, item)) return true;
    running = markOf(item) ?? running;
    return false;
  });
  const end = gap === -1 ? items.length : gap;
  return { kept: items.slice(0, end), beyondGap: items.slice(end) };
}
