import { leadingAmount, leadingNumber } from '../util/numbers';
import { textOf } from '../util/text';

/** Amounts as the pages of the settlement write them. A text that is no amount is shown as it came. */

/** "1234.50"; a blank one stays blank. */
export function settleAutoSetPrice(value: unknown): string {
  return leadingAmount(value) ?? textOf(value).trim();
}

/** The same for a sum: of nothing it is 0.00. */
export function formatSettleMoney2(value: unknown): string {
  return settleAutoSetPrice(value) || '0.00';
}

/** The same for one order, which always came to something: what nobody named is not 0. */
export function orderMoney(value: unknown): string {
  return settleAutoSetPrice(value) || '--';
}

/** "1,234.50" */
export function formatYuanGroupedFromString(value: unknown): string {
  const amount = leadingAmount(value);
  return amount?.replace(/\B(?=(\d{3})+\.)/g, ',') ?? formatSettleMoney2(value);
}

/** What stands beside a count of orders: no orders bring "0.0". */
export function formatStatisticAmount(value: unknown): string {
  return leadingNumber(value) ? formatSettleMoney2(value) : '0.0';
}
