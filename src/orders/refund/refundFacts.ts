import { textOf } from '../../util/text';
import type { RefundReviewState } from './refundReview';

/** What the merchant reads about a refund: the detail where it says something, else the list. */
export function refundFactsOf({ request, detail }: RefundReviewState) {
  const total = textOf(detail?.refundAmount ?? request?.refundAmount ?? '0');
  return {
    askedAt: textOf(detail?.refundCreateTime) || textOf(request?.createTime),
    scope: detail?.refundType === 1 ? '全部退款' : '部分退款',
    user: textOf(detail?.userName) || textOf(request?.userName),
    address: textOf(detail?.address),
    phone: textOf(detail?.userTel) || textOf(request?.linkTel),
    goods: textOf(request?.refundGoodsDetail),
    total,
    paid: textOf(detail?.realAmount ?? total),
    reason: textOf(detail?.refundReason) || textOf(request?.refundReason),
    explanation: textOf(detail?.refundContent) || textOf(request?.refundContent),
    orderId: textOf(detail?.orderId) || textOf(request?.orderId),
    orderedAt: textOf(detail?.orderCreateTime) || textOf(request?.orderCreateTime),
    canChangeGoods: detail?.canRefundType !== 1,
  };
}
