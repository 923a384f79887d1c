import { useStore } from 'zustand';
import { RefundDetailPage } from './RefundDetailPage';
import { RefundModifyPage } from './RefundModifyPage';
import { RefundReplyPage } from './RefundReplyPage';
import type { RefundReview } from './refundReview';

/** The review of a refund request: its detail, and over it the page of a decision. */
export function RefundReviewPages({ review }: { review: RefundReview }) {
  const { request, page } = useStore(review.store);
  if (!request) return null;
  return (
    <>
      <RefundDetailPage review={review} />
      {page === 'modify' && <RefundModifyPage review={review} />}
      {(page === 'agree' || page === 'reject') && <RefundReplyPage review={review} />}
    </>
  );
}
