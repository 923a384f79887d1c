/*
 * Asks the service about a shop's settlement: the earnings of one day, the orders behind them, how
 * one order was settled, and what was paid out. Answers vary in depth and spelling, so for the
 * day's figures and the detail of an order, nested records are first lifted into one flat record.
 * A table of known names then reads the day's figures, while the detail goes to the caller in its
 * flat form. The day's settlement needs a shop and a token before its request is sent. The module
 * keeps no state between calls.
 */
import { type ApiResult, failure, judgeBodyAsWhole } from '../net/answer';
import { forShop } from '../net/currentShop';
import { buildPostParams } from '../net/envelope';
import { PATHS } from '../net/paths';
import { apiGet } from '../net/requests';
import { jsonPost, send } from '../net/sender';
import { getToken } from '../session/session';
import { toCompactDay } from '../util/days';
import { INCOME_NAMES, sdMoney2FromApi } from './mergeStats';
import { appendStatisSysCode } from './orderOcStats';
import { type PageResult, readAnswer } from './outcome';
import {
  either,
  type Field,
  filledText,
  firstOf,
  number,
  readBy,
  recordReader,
  text,
} from './read';
import { billStatus, settleList, statusDes } from './settleLine';
import {
  type ApiRecord,
  apiCoalesce,
  asApiRecord,
  entriesOf,
  isApiRecord,
  numFromApi,
  strFromApi,
} from './values';

/** What a shop earned on one day, and of how many orders. */
export type SettleDayBalance = ReturnType<typeof normalizeSettleDayBalanceFromApi>;

function normalizeSettleDayBalanceFromApi(source: unknown) {
  // { info: { settleInfo: { openOrderNum: '7' } } } needs two rounds: the first brings up
  // settleInfo, the second openOrderNum. Figures more than five wrappers deep are not reached.
  return readBalance(flattened(asApiRecord(source), DAY_WRAPPERS, 5));
}

/**
 * The order counts: where two of these records hold the same field, the later name wins, so data
 * overrides info.
 */
const DAY_WRAPPERS = [
  'info',
  'result',
  'settleInfo',
  'settle_info',
  'balanceInfo',
  'balance_info',
  'settleDayInfo',
  'settle_day_info',
  'orderSettleInfo',
  'order_settle_info',
  'data',
  'bean',
];

/**
 * amount is called here while the module loads, before its own line is reached; that works because
 * it is a function declaration. With settle_amount left out, an answer that has the income under
 * that name alone yields no incomeAmount.
 */
const readBalance = recordReader({
  totalOrderNum: number(
    'totalOrderNum',
    'totalOrderCount',
    'allOrderNum',
    'allOrderCount',
    'sumOrderNum',
    'orderTotalNum',
    'orderCount',
    'totalCount',
  ),
  refundOrderNum: number('refundOrderNum', 'refundOrderCount'),
  /** One order can have several refunds. */
  refundCount: number('refundCount', 'refundNum', 'refundTimes'),
  /** Orders that bring an income. */
  openOrderNum: number(
    'openOrderNum',
    'validOrderNum',
    'validOrderCount',
    'effectOrderNum',
    'effectOrderCount',
    'effectiveOrderNum',
    'effOrderNum',
    'incomeOrderNum',
    'incomeOrderCount',
    'settleOrderNum',
    'successOrderNum',
    'normalOrderNum',
  ),
  /** A nought counts here: the day is over, and it brought nothing. */
  incomeAmount: firstOf(
    sdMoney2FromApi,
    ...INCOME_NAMES.filter((name) => name !== 'settle_amount'),
  ),
  businessAmount: amount(
    'businessAmount',
    'turnover',
    'businessTurnover',
    'totalBusinessAmount',
    'orderAmount',
    'totalOrderAmount',
    'orderMoney',
  ),
  refundAmount: amount('refundAmount', 'refundMoney'),
  billStatus,
  statusDes,
  settleList,
  statOpenOrderAmount: text(
    'statOpenOrderAmount',
    'openOrderAmount',
    'validOrderAmount',
    'effectOrderAmount',
    'incomeOrderAmount',
  ),
  statTotalOrderAmount: text('statTotalOrderAmount', 'totalOrderAmount', 'allOrderAmount'),
  statRefundOrderAmount: text('statRefundOrderAmount', 'refundOrderAmount', 'refundOrderMoney'),
  statRefundCountAmount: text('statRefundCountAmount', 'refundCountAmount', 'refundTimesAmount'),
});

/** An order of a settlement day. */
export type SdOrderItem = ReturnType<typeof normalizeSDOrderItemFromApi>;

/**
 * A blank number is passed over: order_id ' ' beside orderNo 88 gives '88'.
 */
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

/**
 * Here data stands before the detail records, so a field in orderDetail overrides the same one in
 * data.
 */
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

/** One day's settlement; days are taken with dashes or without. */
export function settleDayBalanceInfo(options: {
  date: string;
  sysCode?: string;
}): Promise<ApiResult<SettleDayBalance>> {
  return forShop(async (supplierId) => {
    const token = await getToken();
    // Without a token the call ends here, and the settlement is not asked for.
    if (!token) return failure('请先登录');
    const asked = appendStatisSysCode({ token, date: compact(options.date) }, options.sysCode);
    const answer = await send(
      () =>
        jsonPost(
          'order_oc',
          PATHS.settleDayBalanceInfo,
          buildPostParams({ ...asked, supplierId }, { supplierId }),
        ),
      { judge: judgeBodyAsWhole },
    );
    // The reader gets the whole body, since the unwrapping also looks at records beside data, such
    // as bean.
    return readAnswer(answer, (whole) =>
      normalizeSettleDayBalanceFromApi(unwrapSettleDayBalanceEnvelope(asApiRecord(whole))),
    );
  });
}

/** The figures can stand in the payload, beside it, or in both. */
function unwrapSettleDayBalanceEnvelope(answer: ApiRecord): unknown {
  const { data, value, bean, settleInfo, settle_info, balanceInfo, balance_info, info } = answer;
  // Merging goes into a new object, so the answer stays intact for the fallback below. Where a
  // name repeats, the later record in the list wins.
  const found = Object.assign(
    {},
    ...[apiCoalesce(data, value), bean, settleInfo, settle_info, balanceInfo, balance_info, info]
      // A list has no figures.
      .filter(isApiRecord),
  );
  // An empty data record counts as nothing found, so figures at the top of the answer are still
  // reached.
  return Object.keys(found).length > 0 ? found : answer;
}

/** The orders of a settlement day: 0 ordinary ones, 1 refunds, 2 all. */
export async function sdDetailOfOneDayList(options: {
  date: string;
  pageNo?: number;
  pageSize?: number;
  order_type?: 0 | 1 | 2;
}): Promise<PageResult<SdOrderItem, number>> {
  const { date, pageNo = 1, pageSize = 20, order_type } = options;
  // order_type is compared with undefined rather than tested for truth, because 0 asks for
  // ordinary orders and must still be sent.
  const answer = await apiGet('order_oc', PATHS.sdDetailOfOneDayList, {
    order_date: compact(date),
    pageNo,
    pageSize,
    ...(order_type !== undefined && { order_type }),
  });
  if (!answer.success) return answer;
  const page = asApiRecord(answer.data);
  // The payload is either the bare list of orders or a record that holds the list beside its
  // total.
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
  // '2' is sent as 2, while 'x' becomes 0; complaintInfoId goes out even when it is empty.
  return { orderId, orderType: numFromApi(orderType) ?? 0, complaintInfoId };
}

/** What was paid to the shop on a day, today unless another is named. */
export function sdDailySummary(options: { date?: string } = {}) {
  return forShop(async (shopIds) => {
    // An empty string also means today; a named day is sent as given, without passing through
    // compact.
    const date = options.date || toCompactDay(new Date());
    const answer = await apiGet('order_oc', PATHS.sdDailySummary, { shopIds, date });
    return readAnswer(answer, normalizeSettleInfoFromApi);
  });
}

const normalizeSettleInfoFromApi = recordReader({
  realPayAmount: text('realPayAmount', 'realPay'),
  orderCount: text('orderCount', 'orderNum'),
});

/** The first amount that is a number, as it came; else whatever text stands there. */
function amount(...names: string[]): Field<string | undefined> {
  // The names are searched for a number first and for text second, so 12.5 comes as '12.5' and
  // words are kept if no name holds a number.
  return either(
    firstOf((value) => strFromApi(numFromApi(value)), ...names),
    text(...names),
  );
}

/** Lifts the records under these names, and those within them, into the record around them. */
function flattened(record: ApiRecord, wrappers: readonly string[], rounds: number): ApiRecord {
  let flat = record;
  for (let round = 0; round < rounds; round += 1) {
    // Lifted wrappers are not removed, so later rounds meet them again; the limit on rounds is
    // what ends the loop in that case.
    const wrapped = wrappers.map((name) => flat[name]).filter(isApiRecord);
    if (wrapped.length === 0) break;
    // What a wrapper holds overrides the fields around it. Building a new object leaves the
    // caller's record unchanged.
    flat = Object.assign({}, flat, ...wrapped);
  }
  return flat;
}

function compact(day: string): string {
  // A day without dashes passes unchanged, so both forms can be given.
  return day.replaceAll('-', '');
}
