import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostNoAuth } from '../../net/sender';
import { exact, filledText, given } from '../read';
import { apiCoalesce, asApiRecord, entriesOf, isApiRecord, numFromApi } from '../values';

/** What a shop of one kind may expect, from which the guide works out an income. */
export interface SettleIncomeEstimateItem {
  type: number;
  type_name: string;
  /** Orders a day. */
  daily_order: number;
  /** Yuan an order. */
  unit_price: number;
}

export async function fetchSettleIncomeEstimate(): Promise<
  ApiResult<{ list: SettleIncomeEstimateItem[] }>
> {
  const answer = await apiPostNoAuth('user_merchant', PATHS.settleIncomeEstimate, {});
  return answer.success ? { ...answer, data: { list: readEstimates(answer.data) } } : answer;
}

const typeOf = given('type', exact('shop_type'));
const nameOf = filledText('type_name', 'name');
const dailyOrderOf = given('daily_order', 'o');
const unitPriceOf = given('unit_price', 'p');

function readEstimates(payload: unknown): SettleIncomeEstimateItem[] {
  const { list, items, data } = asApiRecord(payload);
  const rows = Array.isArray(payload) ? payload : entriesOf(apiCoalesce(list, items, data));
  const estimates: SettleIncomeEstimateItem[] = [];
  for (const row of rows.filter(isApiRecord)) {
    const position = estimates.length + 1;
    const type = numberOrZero(typeOf(row));
    const name = nameOf(row);
    if (type === undefined && name === undefined) continue;
    estimates.push({
      type: type ?? position,
      type_name: name ?? `品类${position}`,
      daily_order: positiveOr(30, dailyOrderOf(row)),
      unit_price: positiveOr(20, unitPriceOf(row)),
    });
  }
  return estimates;
}

/** Nothing and the empty text count as 0 here, a text that is no number as nothing. */
function numberOrZero(value: unknown): number | undefined {
  return value === undefined || value === '' ? 0 : numFromApi(value);
}

function positiveOr(usual: number, value: unknown): number {
  const number = numFromApi(value) ?? 0;
  return number > 0 ? number : usual;
}
