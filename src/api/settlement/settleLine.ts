import { type Field, filledText, listOf, number, recordReader, text } from '../read';
import type { ApiRecord } from '../values';

/** Whether the money of a day or line was paid out: 1 and 2 settled, 0 still to come. */
export const billStatus = number('billStatus', 'settleStatus');

const sentStatusText = filledText(
  'statusDes',
  'statusDesc',
  'status_des_text',
  'bill_status_des',
  'settleStatusDes',
);

export const statusDes: Field<string | undefined> = (row: ApiRecord) =>
  resolveSettleStatusDes(sentStatusText(row), billStatus(row));

/** The words for a status; what contradicts the number is not believed. */
function resolveSettleStatusDes(sent = '', bill?: number): string | undefined {
  const isSettled = bill === 1 || bill === 2;
  if (isSettled) return sent && !sent.includes('待结算') ? sent : '已结算';
  if (bill === 0) return sent && !sent.includes('已结算') ? sent : '待结算';
  return sent || undefined;
}

/** A line of what a settlement is made up of. */
export type MerchantSettleDetail = ReturnType<typeof normalizeMerchantSettleDetail>;

const normalizeMerchantSettleDetail = recordReader({
  title: text('title'),
  value: text('value'),
  /** "1": `tipContent` explains the line. */
  haveTip: text('haveTip'),
  tipContent: text('tipContent'),
  billStatus,
  statusDes,
});

export const settleList = listOf(normalizeMerchantSettleDetail, 'settleList');
