import { createPages } from '../../ui/pages';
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
    const [open] = pages.store.getState();
    if (!open || isWaiting(open.page.review.request)) return;
    pages.close();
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
