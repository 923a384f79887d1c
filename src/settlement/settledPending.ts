import type { SdHistoryItem } from '../api/settlement/settleFigures';
import type { MerchantSettleDetail } from '../api/settlement/settleLine';
import { leadingInt, leadingNumber } from '../util/numbers';
import { textOf } from '../util/text';
import { formatSettleMoney2 } from './settleMoney';

/** An amount, and of how many orders. */
export interface SettleAmountCount {
  amt: string;
  n: string;
}

export interface SettledPendingSplit {
  settled: SettleAmountCount;
  pending: SettleAmountCount;
}

/** How much of a month was paid out, where the lines of its settlement tell it. */
export function pickSettledPendingFromList(
  lines: readonly MerchantSettleDetail[],
): SettledPendingSplit | undefined {
  const titled = (word: string) =>
    lines.filter(({ title }) => textOf(title).replace(/\s/g, '').includes(word)).at(-1);
  const [settled, pending] = [titled('已结算'), titled('待结算')];
  if (!settled && !pending) return undefined;
  return {
    settled: parseAmtCountFromValue(settled?.value),
    pending: parseAmtCountFromValue(pending?.value),
  };
}

/** Reads "¥1,234.50 12笔", in either order and with either sign. */
export function parseAmtCountFromValue(value = ''): SettleAmountCount {
  const [, n = '0'] = /(\d+)\s*笔/.exec(value) ?? [];
  const [amount = ''] = /-?\s*[¥￥]?\s*-?\s*\d[\d,]*(\.\d+)?(?![\d,.]*\s*笔)/.exec(value) ?? [];
  return { amt: formatSettleMoney2(amount.replace(/[¥￥\s]/g, '')), n };
}

/** What the days of a month come to: orders, refunded orders, turnover, refunds. */
export function aggregateRows(days: readonly SdHistoryItem[]) {
  const sum = (read: (day: SdHistoryItem) => number | undefined) =>
    days.reduce((total, day) => total + (read(day) ?? 0), 0);
  return {
    vo: sum(({ orderNum }) => leadingInt(orderNum)),
    ro: sum(({ refundNum }) => leadingInt(refundNum)),
    to: sum(({ orderAmount }) => leadingNumber(orderAmount)),
    rd: sum(({ refundAmount }) => leadingNumber(refundAmount)),
  };
}
