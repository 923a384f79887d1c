import { PageStack } from '../../ui/pages';
import { RefundDetailPage } from './RefundDetailPage';
import { RefundModifyPage } from './RefundModifyPage';
import { RefundReplyPage } from './RefundReplyPage';
import type { RefundReviews } from './refundReviews';

/** The review of a refund request: its detail, and over it the page of a decision. */
export function RefundReviewPages({ reviews }: { reviews: RefundReviews }) {
  return (
    <PageStack
      pages={reviews.pages}
      views={{
        detail: ({ review }, way) => (
          <RefundDetailPage
            review={review}
            onDecide={(name) => way.open({ name, review })}
            onBack={way.back}
          />
        ),
        modify: ({ review }, way) => <RefundModifyPage review={review} onBack={way.back} />,
        agree: ({ review }, way) => (
          <RefundReplyPage review={review} answer="agree" onBack={way.back} />
        ),
        reject: ({ review }, way) => (
          <RefundReplyPage review={review} answer="reject" onBack={way.back} />
        ),
      }}
    />
  );
}
