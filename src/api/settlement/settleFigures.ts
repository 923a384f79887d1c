import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { leadingNumber } from '../../util/numbers';
import { either, readBy, recordReader, text } from '../read';
import {
  dayRowsOf,
  extractRawCountBeanListFromOrderOcStatsRoot,
  isPlaceholderStatsScalar,
  mergeNestedBeanStatsFields,
  parseJsonIfStringDeep,
  pickOrderOcPrimaryEnvelope,
  pickStatsHistoryTotalAmount,
  pickStatsTodayIncome,
  sdMoney2FromApi,
  unwrapOrderOcStatsEnvelope,
  unwrapStatsRecord,
} from '../statistics/mergeStats';
import {
  apiGetOrderOcStatsPayload,
  appendStatisSysCode,
  resolveSysCodeForOrderOcStats,
} from '../statistics/orderOcStats';
import { type ApiRecord, asApiRecord } from '../values';
import { billStatus, type MerchantSettleDetail, settleList, statusDes } from './settleLine';

/** Today's sales and what the shop may expect of them. */
export type SdTodayItem = ReturnType<typeof normalizeSDTodayItemFromApi>;

function normalizeSDTodayItemFromApi(source: unknown) {
  return readToday(figuresOf(source, TODAY_FIGURES));
}

const TODAY_FIGURES = ['orderNum', 'orderAmount', 'todayIncome', 'incomeAmount', 'cost_amount'];

const salesFields = {
  orderNum: text('orderNum'),
  orderAmount: text('orderAmount'),
  refundNum: text('refundNum'),
  refundAmount: readBy(sdMoney2FromApi, 'refundAmount'),
  todayIncome: either(
    pickStatsTodayIncome,
    readBy(sdMoney2FromApi, 'todayIncome', 'incomeAmount', 'realPay'),
  ),
};

const readToday = recordReader({ date: text('date', 'orderDate'), ...salesFields });

/** A day of the history. */
export type SdHistoryItem = ReturnType<typeof normalizeSDHistoryItemFromApi>;

function normalizeSDHistoryItemFromApi(source: unknown) {
  const day = readDay(figuresOf(source, DAY_FIGURES));
  return { ...day, todayIncome: incomeOfDay(day) };
}

const DAY_FIGURES = ['date', 'orderDate', 'orderAmount', 'todayIncome', 'incomeAmount'];

const readDay = recordReader({
  date: text('date', 'orderDate', 'statisticsDate', 'day', 'bizDate'),
  ...salesFields,
  billStatus,
  statusDes,
});

/** Where the service has no income yet, it is what the orders brought, less what went back. */
function incomeOfDay({ todayIncome, orderAmount, refundAmount }: ReturnType<typeof readDay>) {
  if (!isPlaceholderStatsScalar(todayIncome) || isPlaceholderStatsScalar(orderAmount)) {
    return todayIncome;
  }
  const sold = leadingNumber(orderAmount);
  return sdMoney2FromApi(
    sold === undefined ? orderAmount : sold - (leadingNumber(refundAmount) ?? 0),
  );
}

function figuresOf(source: unknown, wanted: readonly string[]): ApiRecord {
  return unwrapStatsRecord(mergeNestedBeanStatsFields(asApiRecord(source)), wanted);
}

/** Today's figures up to now. */
export function sdToday(options: { sysCode?: string } = {}): Promise<ApiResult<SdTodayItem>> {
  return forShop(async () => {
    const sysCode = await resolveSysCodeForOrderOcStats(options.sysCode);
    const answer = await apiGetOrderOcStatsPayload(PATHS.sdToday, appendStatisSysCode({}, sysCode));
    if (!answer.success) return answer;
    const { merged, whole } = answer.data;
    const today = normalizeSDTodayItemFromApi(unwrapOrderOcStatsEnvelope(merged));
    if (!isPlaceholderStatsScalar(today.todayIncome)) return { success: true, data: today };

    // A placeholder deeper in the payload can have covered the income that stands at its top.
    const payload = parseJsonIfStringDeep(pickOrderOcPrimaryEnvelope(whole), 5);
    const atTop = normalizeSDTodayItemFromApi(payload);
    const isCovered = !isPlaceholderStatsScalar(atTop.todayIncome);
    return { success: true, data: isCovered ? atTop : today };
  });
}

export interface SdHistory {
  days: SdHistoryItem[];
  totalAmount?: string;
  /** How much of it is settled and how much still to come. */
  settleList: MerchantSettleDetail[];
}

/** The settlement of a range of days, "yyyyMMdd" each. */
export function sdHistory(options: {
  start_date: string;
  end_date: string;
  sysCode?: string;
}): Promise<ApiResult<SdHistory>> {
  return forShop(async () => {
    const { start_date, end_date } = options;
    const sysCode = await resolveSysCodeForOrderOcStats(options.sysCode);
    const query = appendStatisSysCode({ start_date, end_date }, sysCode);
    const answer = await apiGetOrderOcStatsPayload(PATHS.sdHistory, query);
    if (!answer.success) return answer;
    const { merged, whole } = answer.data;
    const record = unwrapOrderOcStatsEnvelope(merged);
    const sent = extractRawCountBeanListFromOrderOcStatsRoot(whole);
    const found = Array.isArray(merged) ? merged : dayRowsOf(record);
    return {
      success: true,
      data: {
        days: (sent.length > 0 ? sent : found).map(normalizeSDHistoryItemFromApi),
        totalAmount: pickStatsHistoryTotalAmount(record) ?? text('totalAmount')(record),
        settleList: settleList(record) ?? [],
      },
    };
  });
}
