import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { digitsOnly } from '../../util/text';
import { flattened } from '../flattened';
import { type PageResult, readAnswer } from '../outcome';
import { filledText, readBy, recordReader, text } from '../read';
import { type ApiRecord, asApiRecord, entriesOf, numFromApi } from '../values';

/** An order of a settlement day. */
export type SdOrderItem = ReturnType<typeof normalizeSDOrderItemFromApi>;

const normalizeSDOrderItemFromApi = recordReader({
  order_id: filledText('order_id', 'order_no', 'order_num', 'parent_order_id'),
  mark_code: text('mark_code', 'order_short_num'),
  order_type_name: filledText('order_type_name', 'order_type_text', 'type_name'),
  consignee: text('consignee'),
  consignee_tel: text('consignee_tel'),
  amount: text('amount'),
  real_pay: text('real_pay'),
  settle_amount: text('settle_amount', 'settlement_amount', 'merchant_settle'),
  create_time: text('create_time'),
  /** 1: a refund. */
  order_type: readBy(numFromApi, 'order_type'),
  complaint_info_id: text('complaint_info_id'),
});

/** How the settlement of one order came about; read by the page that shows it. */
export type SettlementOrderDetail = ApiRecord;

function unwrapSettlementOrderDetailPayload(payload: unknown): SettlementOrderDetail {
  return flattened(asApiRecord(payload), ORDER_WRAPPERS, 6);
}

const ORDER_WRAPPERS = [
  'result',
  'bean',
  'data',
  'orderInfo',
  'order_info',
  'detail',
  'orderDetail',
  'order_detail',
  'balance_detail',
  'balanceDetail',
  'settlement_detail',
  'settlementDetail',
];

/** The orders of a settlement day: 0 ordinary ones, 1 refunds, 2 all. */
export async function sdDetailOfOneDayList(options: {
  date: string;
  pageNo?: number;
  pageSize?: number;
  order_type?: 0 | 1 | 2;
}): Promise<PageResult<SdOrderItem, number>> {
  const { date, ...asked } = options;
  const answer = await apiGet('order_oc', PATHS.sdDetailOfOneDayList, {
    order_date: digitsOnly(date),
    ...{ pageNo: 1, pageSize: 20 },
    ...asked,
  });
  if (!answer.success) return answer;
  const page = asApiRecord(answer.data);
  const rows = Array.isArray(answer.data) ? answer.data : entriesOf(page.list);
  return {
    success: true,
    data: rows.map(normalizeSDOrderItemFromApi),
    total: totalOf(page),
  };
}

const totalOf = readBy(numFromApi, 'total', 'totalCount', 'recordCount');

interface SettlementOrderQuery {
  orderId: string;
  orderType?: unknown;
  complaintInfoId?: string;
}

export function sdSettlementOrderDetailV2(
  query: SettlementOrderQuery,
): Promise<ApiResult<SettlementOrderDetail>> {
  return settlementOrderDetail(PATHS.sdDetailOfOrderV2, query);
}

/** As V2, from the service's older path. */
export function sdSettlementOrderDetailLegacy(
  query: SettlementOrderQuery,
): Promise<ApiResult<SettlementOrderDetail>> {
  return settlementOrderDetail(PATHS.sdDetailOfOrderLegacy, query);
}

async function settlementOrderDetail(path: string, query: SettlementOrderQuery) {
  const answer = await apiGet('order_oc', path, settlementOrderDetailQueryParams(query));
  return readAnswer(answer, unwrapSettlementOrderDetailPayload);
}

function settlementOrderDetailQueryParams(query: SettlementOrderQuery) {
  const { orderId, orderType, complaintInfoId = '' } = query;
  return { orderId, orderType: numFromApi(orderType) ?? 0, complaintInfoId };
}
