import { type ApiResult, failure } from '../net/answer';
import { PATHS } from '../net/paths';
import { apiGet } from '../net/requests';
import { leadingAmount, leadingNumber } from '../util/numbers';
import { readAnswer } from './outcome';
import {
  entriesOf,
  type Field,
  given,
  recordReader,
  resolveShopIdFromDecorate,
  text,
} from './read';

/** A day as the operations home shows it. */
export type SalesDayRow = ReturnType<typeof readSalesDay>;

const readSalesDay = recordReader({
  date: text('date'),
  orderNum: count('orderNum', 'order_num'),
  /** What was sold, before refunds. */
  cost_amount: amount('cost_amount', 'costAmount'),
  packageAmount: amount('packageAmount', 'package_amount'),
  refund_amount: amount('refund_amount', 'refundAmount'),
  income_amount: amount('income_amount', 'incomeAmount'),
  deliveryOrderNum: count('deliveryOrderNum', 'delivery_order_num'),
  pickUpOrderNum: count('pickUpOrderNum', 'pick_up_order_num'),
  eatInOrderNum: count('eatInOrderNum', 'eat_in_order_num'),
});

/** The last seven days, today first; 1 sums up all shops of the account. */
export async function lastSevenDay(
  options: { isStoreSummary?: 0 | 1 } = {},
): Promise<ApiResult<SalesDayRow[]>> {
  const shopIds = await resolveShopIdFromDecorate();
  if (!shopIds) return failure('请先登录');
  const answer = await apiGet('order_oc', PATHS.lastSevenDay, {
    isStoreSummary: options.isStoreSummary ?? 0,
    shopIds,
  });
  return readAnswer(answer, (payload) => entriesOf(payload).map(readSalesDay));
}

function count(...names: string[]): Field<string> {
  const find = given(...names);
  return (row) => String(Math.trunc(leadingNumber(find(row)) ?? 0));
}

function amount(...names: string[]): Field<string> {
  const find = given(...names);
  return (row) => leadingAmount(find(row)) ?? '0.00';
}
