import { useStore } from 'zustand';
import { RefundDetailPage } from './RefundDetailPage';
import { RefundModifyPage } from './RefundModifyPage';
import { RefundReplyPage } from './RefundReplyPage';
import type { RefundReview } from './refundReview';

/** The page that the review of a refund request has come to. */
export function RefundReviewPages({ review }: { review: RefundReview }) {
  const page = useStore(review.store, (state) => state.page);
  if (page === 'detail') return <RefundDetailPage review={review} />;
  if (page === 'modify') return <RefundModifyPage review={review} />;
  return <RefundReplyPage review={review} />;
}
