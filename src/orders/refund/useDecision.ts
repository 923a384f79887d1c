import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { decisionOn, type RefundReview } from './refundReview';

/** The decision that is being sent for the request under review, as its `RefundHandleType`. */
export function useDecision(review: RefundReview): string | undefined {
  return useActing(useStore(review.store, ({ request }) => decisionOn(request)));
}
