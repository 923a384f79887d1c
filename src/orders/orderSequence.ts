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

export type PlaceOf = (item: OrderItem) => Place;

export function placeByPayment(item: OrderItem): Place {
  const time = textOf(item.raw.statusPaidTime) || item.occurredAt || textOf(item.raw.create_time);
  return { sortKey: digitsOnly(time) || undefined, cursor: time || undefined, mark: markOf(item) };
}

/** For lists in another sequence than that of payments. */
export function unknownPlace(): Place {
  return {};
}

function markOf(item: OrderItem): PickUpMark | undefined {
  const digits = /\d+/.exec(item.markCode)?.[0];
  return digits === undefined
    ? undefined
    : { number: Number(digits), kind: textOf(item.raw.is_pick_up) };
}

/** Whether an order may follow the last one shown, on the day being listed ("yyyyMMdd"). */
export function canFollow(last: Place, day: string, { sortKey }: Place): boolean {
  if (!sortKey) return true;
  const isOfDay = sortKey.length < 14 || sortKey.startsWith(day);
  return isOfDay && (!last.sortKey || sortKey <= last.sortKey);
}

/** Whether orders seem to be missing between two places. */
export function orderPageSkipsMarks({ mark }: Place, { mark: next }: Place): boolean {
  return !!mark && !!next && mark.kind === next.kind && mark.number - next.number > MARK_GAP;
}

/** The place reached with a further order; what that order doesn't say stays as it was. */
export function placeAfter(last: Place, place: Place): Place {
  const { sortKey = last.sortKey, cursor = last.cursor, mark = last.mark } = place;
  return { sortKey, cursor, mark };
}

/** The orders before the first gap, and those beyond it. */
export function contiguousOrderPrefix(
  last: Place,
  items: OrderItem[],
  placeOf: PlaceOf,
): { kept: OrderItem[]; beyondGap: OrderItem[] } {
  let reached = last;
  const gap = items.findIndex((item) => {
    const place = placeOf(item);
    const skips = orderPageSkipsMarks(reached, place);
    reached = placeAfter(reached, place);
    return skips;
  });
  const end = gap === -1 ? items.length : gap;
  return { kept: items.slice(0, end), beyondGap: items.slice(end) };
}
