import type { RefundDetail } from '../../api/orders/refunds';
import { textOf } from '../../util/text';
import { writtenTime } from '../orderTimes';
import type { RefundRequestItem } from './refundRequest';

/** What the merchant reads about a refund: the detail where it says something, else the list. */
export function refundFactsOf(request: RefundRequestItem, detail?: RefundDetail) {
  return {
    askedAt: writtenTime(detail?.refundCreateTime) || request.createTime,
    /** Missing where only the list is known, which doesn't say. */
    scope: detail?.refundType && (detail.refundType === 1 ? '全部退款' : '部分退款'),
    user: textOf(detail?.userName) || request.userName,
    address: textOf(detail?.address),
    phone: textOf(detail?.userTel) || request.linkTel,
    goods: request.refundGoodsDetail,
    total: refundTotalOf(request, detail),
    /** Empty where nobody says what the customer paid. */
    paid: textOf(detail?.realAmount),
    reason: textOf(detail?.refundReason) || request.refundReason,
    explanation: textOf(detail?.refundContent) || request.refundContent,
    orderId: textOf(detail?.orderId) || request.orderId,
    orderedAt: writtenTime(detail?.orderCreateTime) || request.orderCreateTime,
    canChangeGoods: detail?.canRefundType !== 1,
  };
}

/** What the customer asks back. */
export function refundTotalOf(request: RefundRequestItem, detail?: RefundDetail): string {
  return textOf(detail?.refundAmount ?? request.refundAmount);
}
