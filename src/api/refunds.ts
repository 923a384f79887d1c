import { type ApiResult, failure } from '../net/answer';
import { PATHS } from '../net/paths';
import { apiGet, apiPost } from '../net/requests';
import { type OrderId, type OrderListItem, orderPage, pageQuery } from './orders';
import { type ActionResult, actionResult, type PageResult, readAnswer } from './outcome';
import {
  type ApiRecord,
  either,
  type Field,
  filledText,
  given,
  int,
  listOf,
  number,
  overlayReader,
  recordReader,
  rowsOf,
} from './read';

/** "1" agree, "2" refuse, "3" agree with changed goods, "4" hand over to the platform's review. */
export type RefundHandleType = '1' | '2' | '3' | '4';

export type RefundGoodsItem = ReturnType<typeof normalizeRefundGoodsItemFromApi>;

export const normalizeRefundGoodsItemFromApi = recordReader({
  id: given('id'),
  goodsSaleId: given('goodsSaleId', 'goods_sale_id'),
  title: given('title', 'good_name'),
  number: int('number', 'good_num'),
  settlePrice: number('settlePrice', 'settle_price'),
  amount: number('amount'),
  realAmount: number('realAmount', 'real_amount'),
  goodsId: int('goodsId', 'goods_id'),
  packingFeeRule: int('packingFeeRule', 'packing_fee_rule'),
  subOrderPid: filledText('subOrderPid', 'sub_order_pid'),
  isGift: filledText('isGift', 'is_gift'),
});

/** The refund request of one order: every field of the answer, and over them those read here. */
export type RefundDetail = ReturnType<typeof normalizeRefundDetailFromApi>;

export const normalizeRefundDetailFromApi = overlayReader({
  orderId: given('orderId', 'order_id'),
  complaintId: int('complaintId', 'complaint_id'),
  userName: given('userName', 'user_name'),
  userTel: given('userTel', 'user_tel'),
  address: given('address', 'adress'),
  refundAmount: either(given('refundAmount'), bareNumber('refund_amount')),
  realAmount: either(given('realAmount'), bareNumber('real_amount')),
  refundGoodsList: listOf(normalizeRefundGoodsItemFromApi, 'refundGoodsList', 'refund_goods_list'),
  packingGoodsList: listOf(
    normalizeRefundGoodsItemFromApi,
    'packingGoodsList',
    'packing_goods_list',
  ),
  refundReason: given('refundReason', 'refund_reason'),
  refundContent: given('refundContent', 'refund_content'),
  orderCreateTime: given('orderCreateTime', 'order_create_time'),
  refundCreateTime: given('refundCreateTime', 'refund_create_time'),
  /** 1: the whole order. */
  refundType: int('refundType', 'refund_type'),
  /** 1: the merchant may not change the goods. */
  canRefundType: int('canRefundType', 'can_refund_type'),
  refundPicList: listOf((picture) => picture, 'refundPicList', 'refund_pic_list'),
});

/** A step of a refund request's history. */
export type RefundProgressStep = ReturnType<typeof readProgressStep>;

const readProgressStep = recordReader({
  title: given('title'),
  complaintStatus: given('complaintStatus', 'complaint_status'),
  message: given('message'),
  handleDate: given('handleDate', 'handle_date'),
  refundGoodsStr: given('refundGoodsStr', 'refund_goods_str'),
});

export async function refundOrderList(filter: ApiRecord): Promise<PageResult<OrderListItem>> {
  const answer = await apiGet('order_oc', PATHS.refundOrderList, pageQuery(filter));
  if (!answer.success) return failure(answer.message);
  const page = orderPage(answer.data);
  return { ...page, total: page.total ?? page.data.length };
}

export async function refundDetailProgress(
  complaintId: OrderId,
): Promise<ApiResult<RefundProgressStep[]>> {
  const answer = await apiGet('order_oc', PATHS.refundDetailProgress, {
    complaintId: String(complaintId),
  });
  return readAnswer(answer, (payload) => rowsOf(payload).map(readProgressStep));
}

export async function refundDetailInfo(orderId: OrderId): Promise<ApiResult<RefundDetail>> {
  const answer = await apiGet('order_oc', PATHS.refundDetailInfo, { orderId });
  return readAnswer(answer, normalizeRefundDetailFromApi);
}

/** The merchant's decision on a refund request. */
export interface RefundDecision {
  orderId: OrderId;
  complaintId: OrderId;
  replyContent: string;
  handleType: RefundHandleType;
  refundGoods: RefundGoodsConfirmRow[];
}

export async function confirmRefund(decision: RefundDecision): Promise<ActionResult> {
  return actionResult(await apiPost('order_oc', PATHS.confirmRefund, { ...decision }));
}

export async function refundMessageList(
  options: { pageNo?: number } = {},
): Promise<ApiResult<unknown>> {
  const answer = await apiGet('order_oc', PATHS.refundMessageList, { pageNo: options.pageNo ?? 1 });
  return readAnswer(answer, (payload) => payload);
}

export type RefundGoodsConfirmRow = ReturnType<typeof buildRefundGoodsConfirmPayload>;

/**
 * The goods row that goes with a decision. An item that still holds its `amount` keeps it: leave
 * `amount` and `realAmount` out when they are to follow a changed `number`.
 */
export function buildRefundGoodsConfirmPayload(item: RefundGoodsItem) {
  const count = item.number ?? 0;
  const settlePrice = item.settlePrice ?? 0;
  const amount = item.amount ?? Math.round(count * settlePrice * 100) / 100;
  return {
    id: item.id ?? '',
    goodsSaleId: item.goodsSaleId ?? '',
    title: item.title ?? '',
    number: count,
    amount,
    settlePrice,
    realAmount: item.realAmount ?? amount,
    packingFeeRule: item.packingFeeRule ?? 0,
    goodsId: item.goodsId ?? 0,
    selected: 0,
    orderGdNum: 0,
    subOrderPid: item.subOrderPid ?? '',
    isGift: item.isGift ?? '',
  };
}

/** A number as it stands; a text that spells one does not count. */
function bareNumber(key: string): Field<number | undefined> {
  return (row) => {
    const value = row[key];
    return typeof value === 'number' ? value : undefined;
  };
}
