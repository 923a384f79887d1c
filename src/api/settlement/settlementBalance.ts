/*
 * Asks the service what a shop earned on one day and what was paid to it, and turns loosely shaped
 * answers into records with fixed field names. The day's settlement needs a shop and a token
 * before its request is sent; its answer is then gathered from several places into one record,
 * flattened, and read by a table of the known spellings of a figure. The daily summary takes a
 * shorter way, as its payload goes straight to its reader.
 */
import { type ApiResult, failure, judgeBodyAsWhole } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { buildPostParams } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { jsonPost, send } from '../../net/sender';
import { getToken } from '../../session/session';
import { toCompactDay } from '../../util/days';
import { digitsOnly } from '../../util/text';
import { flattened } from '../flattened';
import { readAnswer } from '../outcome';
import { either, type Field, firstOf, number, recordReader, text } from '../read';
import { STATS_INCOME_KEYS, sdMoney2FromApi } from '../statistics/mergeStats';
import { appendStatisSysCode } from '../statistics/orderOcStats';
import {
  type ApiRecord,
  apiCoalesce,
  asApiRecord,
  isApiRecord,
  numFromApi,
  strFromApi,
} from '../values';
import { billStatus, settleList, statusDes } from './settleLine';

/** What a shop earned on one day, and of how many orders. */
export type SettleDayBalance = ReturnType<typeof normalizeSettleDayBalanceFromApi>;

function normalizeSettleDayBalanceFromApi(source: unknown) {
  return readBalance(flattened(asApiRecord(source), DAY_WRAPPERS, 5));
}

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
 * The table is built while the module loads, so amount, which stands further down, has to remain a
 * function declaration: a const there would not be ready yet. The name totalOrderAmount is listed
 * for both businessAmount and statTotalOrderAmount, so one figure can fill two fields.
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
    ...STATS_INCOME_KEYS.filter((name) => name !== 'settle_amount'),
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

/** One day's settlement; days are taken with dashes or without. */
export function settleDayBalanceInfo(options: {
  date: string;
  sysCode?: string;
}): Promise<ApiResult<SettleDayBalance>> {
  return forShop(async (supplierId) => {
    const token = await getToken();
    if (!token) return failure('请先登录');
    // 2027-01-01 and 20270101 both go out as 20270101.
    const asked = appendStatisSysCode({ token, date: digitsOnly(options.date) }, options.sysCode);
    const answer = await send(
      () =>
        jsonPost(
          'order_oc',
          PATHS.settleDayBalanceInfo,
          buildPostParams({ ...asked, supplierId }, { supplierId }),
        ),
      { judge: judgeBodyAsWhole },
    );
    // The whole body is handed on, because figures beside data, such as those in bean, would be
    // lost if the payload alone were read.
    return readAnswer(answer, (whole) =>
      normalizeSettleDayBalanceFromApi(unwrapSettleDayBalanceEnvelope(asApiRecord(whole))),
    );
  });
}

/** The figures can stand in the payload, beside it, or in both. */
function unwrapSettleDayBalanceEnvelope(answer: ApiRecord): unknown {
  const { data, value, bean, settleInfo, settle_info, balanceInfo, balance_info, info } = answer;
  // Later records overwrite earlier ones where a name repeats, so info has the last word. With
  // data { info } and bean { businessAmount: 12.5 }, the result holds both info and
  // businessAmount.
  const found = Object.assign(
    {},
    ...[apiCoalesce(data, value), bean, settleInfo, settle_info, balanceInfo, balance_info, info]
      // A list has no figures.
      .filter(isApiRecord),
  );
  // If nothing was gathered, the figures may stand at the top of the answer itself, so that is
  // read instead.
  return Object.keys(found).length > 0 ? found : answer;
}

/** What was paid to the shop on a day, today unless another is named. */
export function sdDailySummary(options: { date?: string } = {}) {
  return forShop(async (shopIds) => {
    // An empty string also means today. A named day is sent just as given, without the removal of
    // dashes that settleDayBalanceInfo does.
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
  // The names are first searched for a number, and then again for text, so a number under a later
  // name is preferred to words under an earlier one.
  return either(
    firstOf((value) => strFromApi(numFromApi(value)), ...names),
    text(...names),
  );
}
