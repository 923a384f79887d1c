import type { OrderListItem } from '../api/orders/orders';
import { flagFromApi } from '../api/values';
import { pad2 } from '../util/days';
import { toNumber } from '../util/numbers';
import { textOf } from '../util/text';
import { PICK_UP, pickUpOf } from './orderKind';

/** What an order says about a meal that should be ready by now. */
export interface OverdueMeal {
  readonly prepareMealOverTimeDesc?: string;
  /** The moment, in epoch milliseconds; only overdue meals have it. */
  readonly overdueSince?: number;
}

/** "出餐已超时00:12:40": reckoned from the clock, so that a phone that slept is right at once. */
export function overdueText({
  prepareMealOverTimeDesc,
  overdueSince,
}: OverdueMeal): string | undefined {
  if (overdueSince === undefined) return undefined;
  const seconds = Math.max(0, Math.floor((Date.now() - overdueSince) / 1000));
  const minutes = Math.floor(seconds / 60);
  const clock = `${pad2(Math.floor(minutes / 60))}:${pad2(minutes % 60)}:${pad2(seconds % 60)}`;
  return `${textOf(prepareMealOverTimeDesc).trim() || '出餐已超时'}${clock}`;
}

/** Since when the meal of a row is overdue, if it is. */
export function overdueSinceOf(row: OrderListItem): number | undefined {
  if (pickUpOf(row) === PICK_UP.dineIn || !isPrepareMealOvertimeFlag(row.prepareMealOverTime)) {
    return undefined;
  }
  const seconds = swiftOverTimeSecondsFromListItem(row);
  return seconds > 0 ? Date.now() - seconds * 1000 : undefined;
}

export function isPrepareMealOvertimeFlag(flag: unknown): boolean {
  return flagFromApi(flag) === true;
}

export function swiftOverTimeSecondsFromListItem(row: OrderListItem): number {
  const overdueSince = toNumber(row.prepareMealOverTimeSeconds);
  if (overdueSince !== undefined) return Math.floor((Date.now() - overdueSince) / 1000);
  return Math.floor(toNumber(row.overTimeSeconds) ?? 0);
}
