import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { leadingAmount, leadingNumber } from '../../util/numbers';
import { type PageResult, readAnswer } from '../outcome';
import { type Field, filledText, firstOf, number, readBy, recordReader, text } from '../read';
import { asApiRecord, entriesOf, numFromApi, onlyRecordOf } from '../values';
import { sdMoney2FromApi } from './mergeStats';
import { appendStatisSysCode, getStatisDateRange } from './orderOcStats';

/** A day as the operations home shows it. */
export type SalesDayRow = ReturnType<typeof readSalesDay>;

const readSalesDay = recordReader({
  date: text('date'),
  orderNum: count('orderNum'),
  /** What was sold, before refunds. */
  cost_amount: amount('cost_amount'),
  packageAmount: amount('packageAmount'),
  refund_amount: amount('refund_amount'),
  income_amount: amount('income_amount'),
  deliveryOrderNum: count('deliveryOrderNum'),
  pickUpOrderNum: count('pickUpOrderNum'),
  eatInOrderNum: count('eatInOrderNum'),
});

/** A row of the tables of goods, sales and refunds. */
export type StatisItem = ReturnType<typeof normalizeStatisItemFromApi>;

export const normalizeStatisItemFromApi = recordReader({
  date: text('date'),
  goods_name: text('goods_name'),
  goods_num: orEmpty(filledText('goods_num', 'number', 'orderNumber')),
  cost_price: orEmpty(firstOf(sdMoney2FromApi, 'cost_price')),
  cost_amount: orEmpty(firstOf(sdMoney2FromApi, 'cost_amount', 'amount')),
  payAmount: text('payAmount'),
  deliveryFee: text('deliveryFee'),
  goodsCostAmount: text('goodsCostAmount'),
  packingCostAmount: text('packingCostAmount'),
  extraAmount: text('extraAmount'),
  platformUndertakeAmount: text('platformUndertakeAmount'),
});

export type StatisSummary = ReturnType<typeof normalizeStatisSummaryFromApi>;

const normalizeStatisSummaryFromApi = recordReader({
  totalOrderNumber: number('totalOrderNumber'),
  totalRefundAmount: text('totalRefundAmount'),
  totalCostAmount: number('totalCostAmount'),
  totalCommission: number('totalCommission'),
});

/** The last seven days, today first; 1 sums up all shops of the account. */
export function lastSevenDay(
  options: { isStoreSummary?: 0 | 1 } = {},
): Promise<ApiResult<SalesDayRow[]>> {
  return forShop(async (shopIds) => {
    const { isStoreSummary = 0 } = options;
    const answer = await apiGet('order_oc', PATHS.lastSevenDay, { isStoreSummary, shopIds });
    return readAnswer(answer, (payload) => entriesOf(payload).map(readSalesDay));
  });
}

/** Days are "yyyyMMdd"; without them, today and the seven days before it. */
interface StatisRange {
  startDate?: string;
  endDate?: string;
  sysCode?: string;
}

interface StatisPage extends StatisRange {
  pageNo?: number;
}

/** What was sold of each dish, day by day. */
export const supplierGoods = statisTable(PATHS.supplierGoods);

/** How much was sold, day by day. */
export const supplierSalesGoods = statisTable(PATHS.supplierSalesGoods);

/** How much went back to customers, day by day. */
export const supplierRefundGoods = statisTable(PATHS.supplierRefundGoods);

const STATIS_PAGE_SIZE = 20;

function statisTable(path: string) {
  return (options: StatisPage = {}): Promise<StatisPageResult> =>
    forShop(async (supplierId) => {
      const page = { pageNo: options.pageNo ?? 1, pageSize: STATIS_PAGE_SIZE };
      const answer = await apiGet('order_oc', path, {
        ...rangeQuery(supplierId, withDefaultRange(options)),
        ...page,
      });
      if (!answer.success) return answer;
      const payload = asApiRecord(answer.data);
      const rows = entriesOf(Array.isArray(answer.data) ? answer.data : payload.list);
      return {
        success: true,
        data: rows.map(normalizeStatisItemFromApi),
        total: numFromApi(payload.total),
        summary: payload.summary ? normalizeStatisSummaryFromApi(payload.summary) : undefined,
      };
    });
}

type StatisPageResult = PageResult<StatisItem, number> & { summary?: StatisSummary };

/** What went back to customers in all. */
export function supplierRefundSummary(
  options: StatisRange = {},
): Promise<ApiResult<StatisSummary>> {
  return forShop(async (supplierId) => {
    const query = rangeQuery(supplierId, withDefaultRange(options));
    const answer = await apiGet('order_oc', PATHS.supplierRefundSummaryGoods, query);
    return readAnswer(answer, normalizeStatisSummaryFromApi);
  });
}

/** What the packing brought. */
export function packingGoodsSale(
  options: StatisRange = {},
): Promise<ApiResult<{ goods_amount?: string }>> {
  return forShop(async (supplierId) => {
    const query = rangeQuery(supplierId, options);
    const answer = await apiGet('order_oc', PATHS.packinggoodssale, query);
    return readAnswer(answer, readPacking);
  });
}

const readPacking = recordReader({ goods_amount: readBy(sdMoney2FromApi, 'goods_amount') });

/** What the columns of the sales table mean, in the platform's words. */
export async function saasSaleTip(): Promise<ApiResult<{ tip?: string }>> {
  const answer = await apiGet('order_oc', PATHS.saasSaleTip);
  return readAnswer(answer, (payload) => ({
    tip: (typeof payload === 'string' ? payload : tipOf(onlyRecordOf(payload) ?? {})) || undefined,
  }));
}

const tipOf = text('saleStatisticTip', 'tip', 'content', 'message', 'msg');

/** The service reads a range under two names. */
function rangeQuery(supplierId: string, { startDate, endDate, sysCode }: StatisRange) {
  const range = { start_time: startDate, end_time: endDate, startDate, endDate };
  return appendStatisSysCode({ supplierId, ...range }, sysCode);
}

function withDefaultRange(options: StatisRange): StatisRange {
  const { start, end } = getStatisDateRange();
  return { ...options, startDate: options.startDate || start, endDate: options.endDate || end };
}

function count(name: string): Field<string> {
  const read = readBy(leadingNumber, name);
  return (row) => String(Math.trunc(read(row) ?? 0));
}

function amount(name: string): Field<string> {
  const read = readBy(leadingAmount, name);
  return (row) => read(row) ?? '0.00';
}

function orEmpty(field: Field<string | undefined>): Field<string> {
  return (row) => field(row) ?? '';
}
