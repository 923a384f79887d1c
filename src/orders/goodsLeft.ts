import { type OrderDetailGoodsLine, type OrderListItem, orderInfo } from '../api/orders/orders';
import type { PageResult } from '../api/outcome';
import { listenToNewOwner } from '../session/appEvents';
import { atMost } from '../util/atMost';
import { toNumber } from '../util/numbers';
import { textOf } from '../util/text';
import { hasStatus, ORDER_STATUS } from './orderStatus';

/**
 * Orders as a list of the service names them, and of those that were repaid in part while they are under
 * way, whether a dish is left to make: box and delivery may have been kept, and a row doesn't say what else
 * was ordered.
 */
export async function withGoodsLeft(
  asked: Promise<PageResult<OrderListItem>>,
): Promise<PageResult<OrderListItem>> {
  const answer = await asked;
  if (!answer.success) return answer;
  const data = await Promise.all(
    answer.data.map(async (row) =>
      isRepaidInPart(row) ? { ...row, hasGoodsLeft: await hasGoodsLeft(row) } : row,
    ),
  );
  return { ...answer, data };
}

/** A part of the money went back while the meal was under way. */
export function isRepaidInPart(row: OrderListItem): boolean {
  const repaid = toNumber(row.realrefundAmount) ?? 0;
  const isPart = repaid > 0 && repaid < (toNumber(row.real_pay || row.amount) ?? 0);
  return isPart && hasStatus({ raw: row }, ORDER_STATUS.toMake, ORDER_STATUS.made);
}

/** What is known already: an order is refunded once. */
const known = new Map<string, boolean>();
listenToNewOwner(() => known.clear());

/** How long a list waits to know more about one of its orders. */
const PATIENCE_MS = 2000;

/** While nobody knows, there may be: better a question to the customer than no meal. */
async function hasGoodsLeft({ order_id = '', finalRefundGoodsDesc }: OrderListItem) {
  const repaid = textOf(finalRefundGoodsDesc);
  const key = `${order_id} ${repaid}`;
  if (!known.has(key)) await atMost(PATIENCE_MS, look());
  return known.get(key) ?? true;

  async function look(): Promise<void> {
    const { data } = await orderInfo(order_id);
    if (data) known.set(key, isMore(data, repaid));
  }
}

/** Whether more dishes were paid for than "番茄牛腩饭*1, 米饭*2". */
function isMore(goods: readonly OrderDetailGoodsLine[], repaid: string): boolean {
  const ordered = new Map<string, number>();
  for (const { good_name, good_num, good_price, attributeList = [] } of goods) {
    const name = textOf(good_name);
    const prices = [good_price, ...attributeList.map((extra) => extra.good_price)];
    const isPaid = prices.some((price) => (toNumber(price) ?? 0) > 0);
    if (isPaid && !isFee(name)) {
      ordered.set(name, (ordered.get(name) ?? 0) + (toNumber(good_num) ?? 1));
    }
  }
  return [...ordered].some(([name, count]) => countIn(repaid, name) < count);
}

/** 餐盒费 and 配送费 stand among the goods. */
function isFee(name: string): boolean {
  return name.endsWith('费');
}

/** How many of a dish are in "番茄牛腩饭*1, 米饭*2". */
function countIn(goods: string, name: string): number {
  const start = goods.indexOf(`${name}*`);
  if (start < 0) return 0;
  const rest = goods.slice(start + name.length + 1);
  const isWholeName = start === 0 || /[,，、;；\s]/.test(goods.charAt(start - 1));
  return (isWholeName ? Number.parseInt(rest, 10) || 0 : 0) + countIn(rest, name);
}
