import type { ApiResult } from '../net/answer';
import { forShop } from '../net/currentShop';
import { PATHS } from '../net/paths';
import { apiGet } from '../net/requests';
import { leadingAmount, leadingNumber } from '../util/numbers';
import { readAnswer } from './outcome';
import { type Field, given, recordReader, text } from './read';
import { entriesOf } from './values';

/** A day as the operations home shows it. */
export type SalesDayRow = ReturnType<typeof readSalesDay>;

const readSalesDay = recordReader({
  date: text('date'),
  orderNum: count('orderNum'),
  /** What was sold, before refunds. */
  cost_amount: amount('cost_amount'),
  packageAmount: amount('packageAmount'),
  refund_amount: amount('refund_amount'),
  income_amount: amount('income_amount'),
  deliveryOrderNum: count('deliveryOrderNum'),
  pickUpOrderNum: count('pickUpOrderNum'),
  eatInOrderNum: count('eatInOrderNum'),
});

/** The last seven days, today first; 1 sums up all shops of the account. */
export async function lastSevenDay(
  options: { isStoreSummary?: 0 | 1 } = {},
): Promise<ApiResult<SalesDayRow[]>> {
  const answer = await forShop((shopIds) =>
    apiGet('order_oc', PATHS.lastSevenDay, {
      isStoreSummary: options.isStoreSummary ?? 0,
      shopIds,
    }),
  );
  return readAnswer(answer, (payload) => entriesOf(payload).map(readSalesDay));
}

function count(name: string): Field<string> {
  const find = given(name);
  return (row) => String(Math.trunc(leadingNumber(find(row)) ?? 0));
}

function amount(name: string): Field<string> {
  const find = given(name);
  return (row) => leadingAmount(find(row)) ?? '0.00';
}
