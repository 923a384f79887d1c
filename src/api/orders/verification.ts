import { type ApiResult, failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet, apiPostWithShopId } from '../../net/requests';
import { type ActionResult, actionResult, readAnswer, readRecord } from '../outcome';
import { code, exact, flag, given, id, listOf, overlayReader, recordReader, text } from '../read';
import { asApiRecord, entriesOf } from '../values';
import type { OrderId } from './orders';

/** An order whose meal is handed over at the counter: every field of the answer, and those read here. */
export type VerificationOrderItem = ReturnType<typeof normalizeVerificationOrderItemFromApi>;

export const normalizeVerificationOrderItemFromApi = overlayReader({
  orderId: id('orderId'),
  bookTime: given('bookTime'),
  shopName: given('shopName'),
  consigneeTel: given('consigneeTel'),
  pickUpCode: given('pickUpCode'),
  comment: given('comment'),
  goodsCategory: given('goodsCategory'),
  amount: given('amount'),
  /** 1: handed over. */
  isVerification: code('isVerification'),
  /** Who confirmed it: "0" the customer, "1" the shop, "2" a 疾行客 rider. */
  verificationUserType: given('verificationUserType'),
  confirmTime: given('confirmTime'),
  confirmType: given('confirmType'),
  deliverymanName: given('deliverymanName'),
  deliverymanTel: given('deliverymanTel'),
  shopTel: given('shopTel'),
  goodsList: listOf(
    recordReader({
      good_name: given('good_name'),
      good_num: given('good_num'),
      good_price: given('good_price'),
    }),
    'goodsList',
  ),
});

export type TodayPickupOrder = ReturnType<typeof readTodayOrder>;

const readTodayOrder = recordReader({
  orderId: text(id('orderId')),
  /** 3 dine-in, else self-pickup. */
  orderType: code('orderType'),
  amount: given('amount', 'real_pay'),
  orderShortNum: given('orderShortNum', exact('mark_code')),
  /** The customer was told. */
  isNotifyUserTakeFood: flag('isNotifyUserTakeFood'),
  notifyUserTakeFoodTime: given('notifyUserTakeFoodTime'),
});

/** Finds the orders behind a pick-up code or a customer's mobile number. */
export async function verificationOrderList(
  code: string,
): Promise<ApiResult<VerificationOrderItem[]>> {
  const isMobile = code.length === 11 && code.startsWith('1');
  const answer = await apiGet('order_oc', PATHS.verificationOrderList, {
    userType: '0',
    ...(isMobile ? { consigneeTel: code } : { pickUpCode: code }),
  });
  return readAnswer(answer, (payload) =>
    entriesOf(payload).map(normalizeVerificationOrderItemFromApi),
  );
}

/** One order by its id or, without one, by the QR code on it. */
export async function verificationOrderDetail(
  orderId: string,
  qrCode = '',
): Promise<ApiResult<VerificationOrderItem>> {
  const answer = await apiGet(
    'order_oc',
    PATHS.verificationOrderDetail,
    orderId ? { orderId } : { qrCode },
  );
  return readRecord(answer, normalizeVerificationOrderItemFromApi);
}

/** The meal was handed over; `confirmType` is 0 after a scanned or typed code, 1 from the list. */
export async function verificationOrderConfirm(
  orderId: OrderId,
  confirmType: 0 | 1,
): Promise<ActionResult> {
  return actionResult(
    await apiGet('order_oc', PATHS.verificationOrderConfirm, { userType: 0, confirmType, orderId }),
  );
}

/** Tells a customer that the meal is ready, by the number on the ticket or by the order. */
export async function notifyTake(target: {
  takeCode?: string;
  orderId?: OrderId;
}): Promise<ActionResult> {
  const { takeCode, orderId } = target;
  if (!takeCode && !orderId) return failure('请输入订单编号');
  return actionResult(
    await apiPostWithShopId('order_oc', PATHS.notifyTake, takeCode ? { takeCode } : { orderId }),
  );
}

/** Today's dine-in and self-pickup orders. */
export async function todayOrder(
  page: { pageNo?: number; pageSize?: number } = {},
): Promise<ApiResult<TodayPickupOrder[]>> {
  const { pageNo = 1, pageSize = 20 } = page;
  const answer = await apiGet('order_oc', PATHS.todayOrder, { pageNo, pageSize });
  return readAnswer(answer, (payload) => entriesOf(asApiRecord(payload).list).map(readTodayOrder));
}
