import { type ApiResult, failure } from '../../net/answer';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { apiGetSignedPayloadInsertionOrder } from '../../net/sender';
import { getToken } from '../../session/session';
import { type ActionResult, actionResult, type PageResult, readAnswer } from '../outcome';
import {
  code,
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
  type RecordOf,
  recordReader,
  text,
} from '../read';
import { type ApiRecord, asApiRecord, entriesOf, numFromApi, rowsOf } from '../values';
import { pageQuery } from './orderQuery';

export type OrderId = string | number;

/** A row of an order or refund list: every field of the answer, and over them those read here. */
export type OrderListItem = ReturnType<typeof normalizeOrderListItemFromApi>;

export const normalizeOrderListItemFromApi = overlayReader({
  order_id: id('order_id'),
  orderId: id('orderId'),
  mark_code: given(exact('mark_code'), 'orderShortNum'),
  orderShortNum: given(exact('orderShortNum'), exact('mark_code'), 'order_short_num'),
  consignee_tel: given('consignee_tel'),
  linkTel: given('linkTel'),
  create_time: text(exact('create_time'), 'orderCreateTime'),
  orderCreateTime: text(exact('orderCreateTime'), exact('create_time'), 'order_create_time'),
  createTime: text('createTime'),
  deliveryed_time: given('deliveryed_time'),
  delivery_fee: given('delivery_fee'),
  real_pay: given('real_pay'),
  settle_amount: given('settle_amount'),
  is_pick_up: code('is_pick_up'),
  cancelFlag: code('cancelFlag'),
  prepareMealOverTime: text('prepareMealOverTime'),
  prepareMealOverTimeDesc: filledText('prepareMealOverTimeDesc'),
  prepareMealOverTimeSeconds: number('prepareMealOverTimeSeconds'),
  overTimeSeconds: either(exact('overTimeSeconds'), int('over_time_seconds')),
  mealStatus: code('mealStatus'),
  status: given('status'),
  statusStr: filledText('statusStr'),
  statusDescription: filledText('statusDescription', 'statusDesc'),
  statusPaidTime: given('statusPaidTime'),
  adress: given('adress', 'address'),
  amount: given('amount'),
  comment: given('comment'),
  complaintId: either(id(exact('complaintId')), numericId('complaint_id')),
  refundStatus: code('refundStatus'),
  refundStatusStr: given('refundStatusStr'),
});

/** A line of an order's goods; the attributes chosen for it are lines themselves. */
export type OrderDetailGoodsLine = RecordOf<typeof goodsLineFields> & {
  attributeList?: OrderDetailGoodsLine[];
};

const goodsLineFields = {
  order_id: id('order_id'),
  good_name: given('good_name'),
  good_num: given('good_num'),
  good_price: given('good_price'),
  type: text('type'),
};

export const normalizeOrderDetailGoodsFromApi: (line: unknown) => OrderDetailGoodsLine =
  recordReader({
    ...goodsLineFields,
    attributeList: listOf(
      (line): OrderDetailGoodsLine => normalizeOrderDetailGoodsFromApi(line),
      'attributeList',
    ),
  });

export type OrderStatusOption = ReturnType<typeof readStatusOption>;

const readStatusOption = recordReader({
  status: int('status'),
  statusDescription: filledText('statusDescription', 'statusStr'),
});

/** Days are "yyyyMMdd". The record is open: whatever a caller puts in is sent. */
export interface OrderListFilter extends ApiRecord {
  startDate?: string;
  endDate?: string;
  /** 101 takeout and self-pickup together, 3 dine-in; on the query page 0 all, 1 delivery, 2 self-pickup, 3 dine-in. */
  is_pick_up?: string | number;
  status?: string | number;
  pageNo?: number;
  pageSize?: number;
  /** From page 2 on: `statusPaidTime` of the first order of page 1, which pins the later pages. */
  firstPageFirstOrderPaidTime?: unknown;
}

export async function orderList(
  filter: OrderListFilter,
): Promise<PageResult<OrderListItem, number>> {
  const answer = await apiGet('order_oc', PATHS.orderList, pageQuery(filter));
  if (!answer.success) return answer;
  const page = orderPage(answer.data);
  return { ...page, total: numFromApi(page.total) };
}

/** One order as the lists have it; nothing where they do not. Fails as `orderList` does. */
export async function orderRow(orderId: string): Promise<ApiResult<OrderListItem | undefined>> {
  const answer = await orderList({ order_id: orderId, status: 0, is_pick_up: 0 });
  return answer.success
    ? { success: true, data: answer.data.find((row) => String(row.order_id) === orderId) }
    : answer;
}

export async function orderStatusList(): Promise<ApiResult<OrderStatusOption[]>> {
  const answer = await apiGet('order_oc', PATHS.orderStatusList);
  return readAnswer(answer, (payload) => rowsOf(payload).map(readStatusOption));
}

export async function orderInfo(orderId: OrderId): Promise<ApiResult<OrderDetailGoodsLine[]>> {
  const path = PATHS.orderInfo + encodeURIComponent(orderId);
  const answer = await apiGet('order_oc', path);
  return readAnswer(answer, (payload) => entriesOf(payload).map(normalizeOrderDetailGoodsFromApi));
}

/** The orders whose meal is still to be made. */
export async function todoOrderList(filter: ApiRecord): Promise<PageResult<OrderListItem>> {
  const answer = await apiGet('order_oc', PATHS.todoOrderList, {
    ...filter,
    deliveryDate: filter.deliveryDate ?? new Date().toISOString().slice(0, 10).replaceAll('-', ''),
    mealStatus: filter.mealStatus ?? '0',
    orderByType: filter.orderByType ?? '2',
    isNeedTotal: filter.isNeedTotal ?? '1',
    pageNo: filter.pageNo ?? 1,
    pageSize: filter.pageSize ?? 10,
  });
  if (!answer.success) return answer;
  return orderPage(answer.data);
}

/** Prints the order's ticket again. The service checks the sign over the fields in this order. */
export async function orderPrint(orderId: OrderId): Promise<ActionResult> {
  const token = await getToken();
  if (!token) return failure('请先登录');
  const supplierId = await resolveShopIdFromDecorate();
  const fields = { token, order_id: String(orderId).trim(), ...(supplierId && { supplierId }) };
  return actionResult(
    await apiGetSignedPayloadInsertionOrder('order_oc', PATHS.orderPrint, fields),
  );
}

/** Cancels the order; the customer gets the whole amount back. */
export async function cancelOrder(orderId: OrderId): Promise<ActionResult> {
  return actionResult(await apiPost('order_oc', PATHS.cancelOrder, { orderId }));
}

/** The meal is ready; the service tells the customer. */
export async function changeEndMeal(orderId: OrderId): Promise<ActionResult> {
  return actionResult(await apiGet('order_oc', PATHS.changeEndMeal, { orderId }));
}

/** The dine-in order was picked up. */
export async function markTake(orderId: OrderId): Promise<ActionResult> {
  return actionResult(await apiGet('order_oc', PATHS.markTake, { orderId }));
}

/** The 守苑人 brought the order to the customer. */
export async function gladeConfirmDelivery(orderId: OrderId): Promise<ActionResult> {
  return actionResult(
    await apiPost('order_oc', PATHS.gladeConfirmDelivery, { orderId, status: '2002' }),
  );
}

/** The rows of an order or refund list, which come as a list or under `list` beside a total. */
export function orderPage(payload: unknown) {
  const page = asApiRecord(payload);
  const rows = Array.isArray(payload) ? payload : entriesOf(page.list);
  return {
    success: true as const,
    data: rows.map(normalizeOrderListItemFromApi),
    total: page.total,
  };
}
