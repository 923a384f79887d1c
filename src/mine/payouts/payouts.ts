import type { PageResult } from '../../api/outcome';
import { type PaymentDetailRow, paymentDetailList } from '../../api/payouts/payouts';
import { createRows } from '../../records/rows';

/** A payout with its place in the list: two parts of one bill may be alike in all that they say. */
export interface Payout extends PaymentDetailRow {
  place: string;
}

/** What the shop was paid, the newest first. */
export function createPayouts() {
  return createRows({
    fetch: payoutsOfPage,
    toRow: (payout: Payout) => payout,
    keyOf: ({ place }) => place,
    failed: '打款明细加载失败',
  });
}

async function payoutsOfPage(page: {
  pageNo: number;
  pageSize: number;
}): Promise<PageResult<Payout>> {
  const answer = await paymentDetailList(page);
  if (!answer.success) return answer;
  const data = answer.data.map((payout, index) => ({
    ...payout,
    place: `${page.pageNo}-${index}`,
  }));
  return { ...answer, data };
}
