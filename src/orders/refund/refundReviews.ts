import { createPages } from '../../ui/pages';
import type { RefundRequestItem } from './refundRequest';
import { type RefundRequests, refundRequestKey } from './refundRequests';
import { createRefundReview, type RefundReview } from './refundReview';

/** The request as a whole, and over it the page of a decision. */
export type ReviewPage = { name: 'detail' | 'modify' | 'agree' | 'reject'; review: RefundReview };

export type RefundReviews = ReturnType<typeof createRefundReviews>;

/** The pages over the list of requests. A request that was decided closes its own, and leaves the list. */
export function createRefundReviews(requests: RefundRequests, onClosed?: () => void) {
  const pages = createPages<ReviewPage>();
  return { pages, open };

  async function open(request: RefundRequestItem): Promise<void> {
    const key = refundRequestKey(request);
    const isIt = (other: RefundRequestItem) => refundRequestKey(other) === key;
    const review = createRefundReview(request, {
      onDecided() {
        if (!pages.store.getState().some(({ page }) => isIt(page.review.request))) return;
        pages.close();
        onClosed?.();
      },
      async isStillWaiting() {
        await requests.reload();
        return requests.store.getState().items.some(isIt);
      },
    });
    pages.show({ name: 'detail', review });
    await review.detail.load();
  }
}
