import type { OrderListItem } from '../../api/orders/orders';
import type { StatisItem } from '../../api/statistics/businessStatistics';
import { PICK_UP } from '../../orders/orderKind';
import { resolveOrderListStatusLabel } from '../../orders/orderStatus';
import { yyyyMmDdToDotDisplay } from '../../settlement/settleDays';
import { settleAutoSetPrice } from '../../settlement/settleMoney';
import { fromEpoch, pad2, toClockTime } from '../../util/days';
import { leadingNumber, toNumber } from '../../util/numbers';
import { textOf } from '../../util/text';

/** A column of a table: what stands over it, and in it. */
export interface Column<Row> {
  /** A long one says where its line ends: no word is torn. */
  head: string;
  cell: (row: Row) => string;
  /** How wide it is beside the others, about as many letters as stand in it; 7 unless given. */
  width?: number;
  /** Amounts stand in line at their cents. */
  isAmount?: boolean;
}

export const ORDER_COLUMNS: Column<OrderListItem>[] = [
  { head: '日期', cell: (order) => formatBusStatisOrderTime(paidAt(order)) },
  { head: '配送类型', cell: ({ is_pick_up }) => KINDS[textOf(is_pick_up)] ?? '外送' },
  amount('结算金额', (order) => `${settledAmount(order)}元`),
  { head: '订单状态', cell: (order) => resolveOrderListStatusLabel(order) || '-' },
];

/** An order is spoken as a whole. */
export function orderLabel(order: OrderListItem): string {
  return `订单 ${ORDER_COLUMNS.map(({ cell }) => cell(order)).join(' ')}`;
}

const KINDS: Record<string, string> = { [PICK_UP.self]: '自提', [PICK_UP.dineIn]: '堂食' };

const paidAt = ({ create_time, orderCreateTime, createTime }: OrderListItem) =>
  create_time ?? orderCreateTime ?? createTime;

const settledAmount = ({ settle_amount, real_pay, amount }: OrderListItem) =>
  textOf(settle_amount ?? real_pay ?? amount).trim() || '0';

/** "05.01 12:34:56" from seconds or milliseconds, "05-01 12:34" from a written time. */
export function formatBusStatisOrderTime(value: unknown): string {
  const text = textOf(value).trim();
  const number = toNumber(text) ?? 0;
  if (number > 1e9) return writtenTime(fromEpoch(number));
  return (text.length < 16 ? text : text.slice(5, 16).replace('T', ' ')) || '-';
}

function writtenTime(date: Date): string {
  return `${pad2(date.getMonth() + 1)}.${pad2(date.getDate())} ${toClockTime(date)}`;
}

/** In a narrow column the day goes on below its year. */
const DAY: Column<StatisItem> = {
  head: '日期',
  cell: ({ date }) => (date ? yyyyMmDdToDotDisplay(date).replace('.', '.\u200b') : '-'),
  width: 5,
};
const COST: Column<StatisItem> = amount('商品结算\n成本总计', ({ cost_amount }) =>
  money(cost_amount),
);
const ORDERS: Column<StatisItem> = {
  head: '单数',
  cell: ({ goods_num }) => goods_num || '-',
  width: 3.5,
};

export const GOODS_COLUMNS: Column<StatisItem>[] = [
  { ...DAY, width: 4.5 },
  { head: '商品名称', cell: ({ goods_name }) => goods_name || '-', width: 10.5 },
  amount('结算单价', ({ cost_price }) => money(cost_price)),
  { head: '销量', cell: ({ goods_num }) => goods_num || '-', width: 3.5 },
  // The dish of the day may bring five figures.
  { ...COST, width: 8.5 },
];

export const SALE_COLUMNS: Column<StatisItem>[] = [
  // The sums beside it may have five figures.
  { ...DAY, width: 3.5 },
  ORDERS,
  amount('商品结算\n金额总计', ({ goodsCostAmount }) => sent(goodsCostAmount)),
  amount('打包费结算\n金额总计', ({ packingCostAmount }) => sent(packingCostAmount)),
  COST,
];

/** What a chain sees in place of them. */
export const CHAIN_SALE_COLUMNS: Column<StatisItem>[] = [
  { ...DAY, width: 4.4 },
  ORDERS,
  {
    ...amount('商品销售额\n(含打包费)', ({ goodsCostAmount }) => money(goodsCostAmount)),
    width: 9,
  },
  { ...amount('配送费', ({ deliveryFee }) => fee(deliveryFee)), width: 7.2 },
  amount('其他费用', ({ extraAmount }) => sent(extraAmount)),
  amount('平台活动\n费用', ({ platformUndertakeAmount }) => sent(platformUndertakeAmount)),
];

export const REFUND_COLUMNS: Column<StatisItem>[] = [
  DAY,
  ORDERS,
  amount('扣款总金额', ({ cost_amount }) => money(cost_amount)),
];

function amount<Row>(head: string, cell: Column<Row>['cell']): Column<Row> {
  return { head, cell, isAmount: true };
}

function money(amount?: string): string {
  return `${settleAutoSetPrice(amount) || '0.00'}元`;
}

/** An amount with its unit, with as many decimals as the service sent. */
function sent(amount?: string): string {
  return `${amount || '0'}元`;
}

function fee(amount?: string): string {
  return (leadingNumber(amount) ?? 0) > 0 ? money(amount) : '0元';
}
