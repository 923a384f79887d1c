/*
 * Lists refund requests, reads one with its history, and sends the merchant's decision on it. The
 * usual path is to load a detail by order id, turn its goods into rows with
 * `buildRefundGoodsConfirmPayload`, and send these through `confirmRefund` together with the
 * `complaintId` from the detail. A detail keeps every field of the answer, while goods items and
 * history steps keep only the fields named in their readers. Nothing is stored here between calls.
 */
import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import {
  type ActionResult,
  actionResult,
  type PageResult,
  readAnswer,
  readRecord,
} from '../outcome';
import {
  either,
  exact,
  filledText,
  given,
  id,
  int,
  listOf,
  number,
  numericId,
  overlayReader,
  readBy,
  recordReader,
  text,
} from '../read';
import { type ApiRecord, rowsOf } from '../values';
import { pageQuery } from './orderQuery';
import { type OrderId, type OrderListItem, orderPage } from './orders';

/** "1" agree, "2" refuse, "3" agree with changed goods, "4" hand over to the platform's review. */
export type RefundHandleType = '1' | '2' | '3' | '4';

export type RefundGoodsItem = ReturnType<typeof normalizeRefundGoodsItemFromApi>;

/**
 * Used for both goods lists of a detail, so it has to be defined before that reader. `good_name`
 * and `good_num` stand in for a missing `title` or `number`, but a `number` that came as an empty
 * text stays unread even beside a `good_num` of 2.
 */
export const normalizeRefundGoodsItemFromApi = recordReader({
  id: id('id'),
  goodsSaleId: id('goodsSaleId'),
  title: given('title', exact('good_name')),
  number: int('number', exact('good_num')),
  settlePrice: number('settlePrice'),
  amount: number('amount'),
  realAmount: number('realAmount'),
  goodsId: numericId('goodsId'),
  packingFeeRule: int('packingFeeRule'),
  subOrderPid: text(id('subOrderPid')),
  isGift: filledText('isGift'),
});

/** The refund request of one order: every field of the answer, and over them those read here. */
export type RefundDetail = ReturnType<typeof normalizeRefundDetailFromApi>;

/**
 * `refund_amount` and `real_amount` count only when they are real numbers: 12.5 is read, '12.50'
 * leaves the amount undefined. `bareNumber` can stand at the end of the module because function
 * declarations are hoisted; as a `const` it would not be set yet when this reader is built.
 * `complaintId` becomes a number where it fits, as '88' gives 88, and stays text when it is too
 * long.
 */
export const normalizeRefundDetailFromApi = overlayReader({
  orderId: id('orderId'),
  complaintId: numericId('complaintId'),
  userName: given('userName'),
  userTel: given('userTel'),
  address: given('address', 'adress'),
  refundAmount: either(exact('refundAmount'), readBy(bareNumber, exact('refund_amount'))),
  realAmount: either(exact('realAmount'), readBy(bareNumber, exact('real_amount'))),
  refundGoodsList: listOf(normalizeRefundGoodsItemFromApi, 'refundGoodsList'),
  packingGoodsList: listOf(normalizeRefundGoodsItemFromApi, 'packingGoodsList'),
  refundReason: given('refundReason'),
  refundContent: given('refundContent'),
  orderCreateTime: given('orderCreateTime'),
  refundCreateTime: given('refundCreateTime'),
  /** 1: the whole order. */
  refundType: int('refundType'),
  /** 1: the merchant may not change the goods. */
  canRefundType: int('canRefundType'),
  refundPicList: listOf((picture) => picture, 'refundPicList'),
});

/** A step of a refund request's history. */
export type RefundProgressStep = ReturnType<typeof readProgressStep>;

const readProgressStep = recordReader({
  title: given('title'),
  complaintStatus: given('complaintStatus'),
  message: given('message'),
  handleDate: given('handleDate'),
  refundGoodsStr: given('refundGoodsStr'),
});

export async function refundOrderList(filter: ApiRecord): Promise<PageResult<OrderListItem>> {
  const answer = await apiGet('order_oc', PATHS.refundOrderList, pageQuery(filter));
  if (!answer.success) return answer;
  const page = orderPage(answer.data);
  // Without a total from the service this is only the number of rows on this page, so it says
  // nothing about further pages. A total that did come is not converted: '7' stays a text, whereas
  // `orderList` makes it a number.
  return { ...page, total: page.total ?? page.data.length };
}

export async function refundDetailProgress(
  complaintId: OrderId,
): Promise<ApiResult<RefundProgressStep[]>> {
  const answer = await apiGet('order_oc', PATHS.refundDetailProgress, {
    complaintId: String(complaintId),
  });
  // Null data gives no steps, and a single record gives one.
  return readAnswer(answer, (payload) => rowsOf(payload).map(readProgressStep));
}

/**
 * Takes the id of the order, not of the complaint. An answer without a refund in it, such as null,
 * `{}` or `[]`, comes back as a failure.
 */
export async function refundDetailInfo(orderId: OrderId): Promise<ApiResult<RefundDetail>> {
  const answer = await apiGet('order_oc', PATHS.refundDetailInfo, { orderId });
  return readRecord(answer, normalizeRefundDetailFromApi);
}

/** The merchant's decision on a refund request. */
interface RefundDecision {
  orderId: OrderId;
  /**
   * Pass it on as the detail gave it: a long id is text there, and turning it into a number would
   * change its last digits.
   */
  complaintId: OrderId;
  replyContent: string;
  handleType: RefundHandleType;
  /**
   * Rows from `buildRefundGoodsConfirmPayload`, which puts a default in place of each missing
   * value.
   */
  refundGoods: RefundGoodsConfirmRow[];
}

export async function confirmRefund(decision: RefundDecision): Promise<ActionResult> {
  return actionResult(await apiPost('order_oc', PATHS.confirmRefund, { ...decision }));
}

/**
 * Asks for page 1 unless told otherwise. The payload is handed on unread, so the caller has to
 * check its shape.
 */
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
  // Rounds to cents, as 3 × 0.1 would otherwise give 0.30000000000000004 instead of 0.3. An amount
  // of 0 counts as present and is kept; only a missing one is worked out.
  const amount = item.amount ?? Math.round(count * settlePrice * 100) / 100;
  // `realAmount` falls back to the amount just settled, so 3 pieces at 0.1 give 0.3 for both,
  // while an item with amount 0 and `realAmount` 2 keeps the two apart.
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

/** A text that spells a number does not count. */
function bareNumber(value: unknown): number | undefined {
  return typeof value === 'number' ? value : undefined;
}
