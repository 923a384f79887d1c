import { createPages } from '../../ui/pages';
import { showToast } from '../../ui/toast';
import { isRefundDecided } from '../knownOrders';
import type { RefundRequestItem } from './refundRequest';
import { type RefundRequests, refundRequestKey } from './refundRequests';
import { createRefundReview, type RefundReview } from './refundReview';

/** The request as a whole, and over it the page of a decision. */
export type ReviewPage = { name: 'detail' | 'modify' | 'agree' | 'reject'; review: RefundReview };

export type RefundReviews = ReturnType<typeof createRefundReviews>;

/** The pages over the list of requests. They close once theirs has left it, whoever has decided it. */
export function createRefundReviews(requests: RefundRequests, onClosed?: () => void) {
  const pages = createPages<ReviewPage>();
  requests.store.subscribe(() => {
    const [shown] = pages.store.getState();
    if (!shown || isWaiting(shown.page.review.request)) return;
    pages.close();
    const { id, createTime } = shown.page.review.request;
    if (!isRefundDecided(id, createTime)) showToast('该退款申请已处理');
    onClosed?.();
  });
  return { pages, open };

  async function open(request: RefundRequestItem): Promise<void> {
    const review = createRefundReview(request, async () => {
      await requests.reload();
      return isWaiting(request);
    });
    pages.show({ name: 'detail', review });
    await review.detail.load();
  }

  function isWaiting(request: RefundRequestItem): boolean {
    const key = refundRequestKey(request);
    return requests.store.getState().items.some((other) => refundRequestKey(other) === key);
  }
}
