import { type PaymentDetailRow, paymentDetailList } from '../../api/payouts/payouts';
import { createRows } from '../../records/rows';

/** What the shop was paid, the newest first. */
export function createPayouts() {
  return createRows({
    fetch: paymentDetailList,
    toRow: (payout: PaymentDetailRow) => payout,
    keyOf: payoutKey,
    failed: '打款明细加载失败',
  });
}

/** A bill may be paid in parts. */
export function payoutKey({ scheduleBillCode, actualPayDate, billAmount }: PaymentDetailRow) {
  return [scheduleBillCode, actualPayDate, billAmount].join();
}
