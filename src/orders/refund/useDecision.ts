import type { Wanted } from '../../records/sendOnce';
import { useActing } from '../../records/underWay';
import { decisionOn, type RefundReview } from './refundReview';

/** The decision that is being sent for the request under review, as its `RefundHandleType`. */
export function useDecision({ request }: RefundReview): Wanted | undefined {
  return useActing(decisionOn(request));
}
