import { refundOrderList } from '../../api/orders/refunds';
import { createRows } from '../../records/rows';
import { orderNoted } from '../../session/appEvents';
import { toCompactDay } from '../../util/days';
import { isCancelled, isRefundDecided } from '../knownOrders';
import { type RefundRequestItem, refundRequestOf } from './refundRequest';

export type RefundRequests = ReturnType<typeof createRefundRequests>;

/** Today's refund requests that wait for a decision. After midnight the platform decides those of the day. */
export function createRefundRequests() {
  return createRows({
    fetch(page) {
      const today = toCompactDay(new Date());
      return refundOrderList({ startDate: today, endDate: today, isNeedHandle: '1', ...page });
    },
    toRow: refundRequestOf,
    keyOf: refundRequestKey,
    pageSize: 50,
    isShared: true,
    belongs: ({ id, createTime }) => !isRefundDecided(id, createTime) && !isCancelled(id),
    follows: orderNoted,
    failed: '退款单加载失败',
  });
}

/** A customer who was refused may ask again for the same order: that is another request. */
export function refundRequestKey({ id, createTime }: RefundRequestItem): string {
  return `${id} ${createTime}`;
}
