import { digitsOnly, textOf } from '../util/text';
import type { OrderItem } from './orderItem';

/** Pick-up numbers that fall by more than this from one order to the next leave a gap. */
const MARK_GAP = 10;

/** What an order says about its position in the day's list. What it doesn't say is absent. */
export interface Position {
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

export type PositionOf = (item: OrderItem) => Position;

export function positionByPayment(item: OrderItem): Position {
  const time = textOf(item.raw.statusPaidTime) || item.occurredAt || textOf(item.raw.create_time);
  return { sortKey: digitsOnly(time) || undefined, cursor: time || undefined, mark: markOf(item) };
}

/** For lists in another sequence than that of payments. */
export function unknownPosition(): Position {
  return {};
}

function markOf(item: OrderItem): PickUpMark | undefined {
  const digits = /\d+/.exec(item.markCode)?.[0];
  return digits === undefined
    ? undefined
    : { number: Number(digits), kind: textOf(item.raw.is_pick_up) };
}

/** Whether an order may follow the last one shown, on the day being listed ("yyyyMMdd"). */
export function canFollow(last: Position, day: string, { sortKey }: Position): boolean {
  if (!sortKey) return true;
  const isOfDay = sortKey.length < 14 || sortKey.startsWith(day);
  return isOfDay && (!last.sortKey || sortKey <= last.sortKey);
}

/** Whether orders seem to be missing between two positions. */
export function orderPageSkipsMarks({ mark }: Position, { mark: next }: Position): boolean {
  return !!mark && !!next && mark.kind === next.kind && mark.number - next.number > MARK_GAP;
}

/** The position reached with a further order; what that order doesn't say stays as it was. */
export function positionAfter(last: Position, position: Position): Position {
  const { sortKey = last.sortKey, cursor = last.cursor, mark = last.mark } = position;
  return { sortKey, cursor, mark };
}

/** The orders before the first gap, and those beyond it. */
export function contiguousOrderPrefix(
  last: Position,
  items: OrderItem[],
  positionOf: PositionOf,
): { kept: OrderItem[]; beyondGap: OrderItem[] } {
  let reached = last;
  const gap = items.findIndex((item) => {
    const position = positionOf(item);
    const skips = orderPageSkipsMarks(reached, position);
    reached = positionAfter(reached, position);
    return skips;
  });
  const end = gap === -1 ? items.length : gap;
  return { kept: items.slice(0, end), beyondGap: items.slice(end) };
}
