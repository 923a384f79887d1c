import type { OrderListFilter, OrderListItem } from '../api/orders/orders';
import type { PageResult } from '../api/outcome';
import { digitsOnly, textOf } from '../util/text';
import { knownWithin, USUAL_LAG_MS } from './knownOrders';
import { orderModeOf } from './orderKind';
import { hasStatus } from './orderStatus';

/** Orders that this phone has just moved on, as a meal that is now to be taken: a guest may wait for it. */
export function justMoved(): OrderListItem[] {
  return knownWithin(USUAL_LAG_MS).flatMap(({ moved }) => (moved ? [moved] : []));
}

/**
 * A page of the orders at the tables, with those that this phone has just brought to the state which is asked
 * for: the service lists them there some seconds later, and a guest stands at the counter.
 */
export async function withJustMoved(
  asked: Promise<PageResult<OrderListItem>>,
  { status, startDate = '', endDate = '', pageSize = 0 }: OrderListFilter,
): Promise<PageResult<OrderListItem>> {
  const answer = await asked;
  if (!answer.success) return answer;
  const { data } = answer;
  const ids = new Set(data.map(({ order_id }) => order_id));
  const last = data.at(-1);
  // Behind a full page come further ones.
  const end = last && data.length >= pageSize ? paidAt(last) : '';
  const missing = justMoved().filter((row) => {
    const day = paidAt(row).slice(0, 8);
    const isOfDays = day >= startDate && day <= endDate;
    const isAsked =
      isOfDays && orderModeOf({ raw: row }) === 'dinein' && hasStatus({ raw: row }, Number(status));
    return isAsked && !ids.has(row.order_id) && paidAt(row) > end;
  });
  if (missing.length === 0) return answer;
  const rows = [...data, ...missing].sort((a, b) => paidAt(b).localeCompare(paidAt(a)));
  return { ...answer, data: rows };
}

function paidAt({ statusPaidTime }: OrderListItem): string {
  return digitsOnly(textOf(statusPaidTime));
}
