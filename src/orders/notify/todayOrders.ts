import { findRow } from '../../api/findRow';
import { notifyTake, type TodayPickupOrder, todayOrder } from '../../api/orders/verification';
import { createRows } from '../../records/rows';
import { orderNoted } from '../../session/appEvents';
import { act } from '../../ui/act';
import { toDayAndTime } from '../../util/days';
import { toNumber } from '../../util/numbers';
import { textOf } from '../../util/text';
import { isCancelled, knownOf, noteOrder } from '../knownOrders';
import { nameOfOrder } from '../orderItem';

/** An order of today whose customer comes to the counter. */
export interface TodayOrderItem {
  readonly id: string;
  readonly orderId: string;
  readonly orderShortNum: string;
  /** "3" dine-in, "1" pick-up. */
  readonly orderType: '1' | '3';
  readonly amount: string;
  readonly notifyTime: string;
  readonly isNotified: boolean;
}

export type TodayOrders = ReturnType<typeof createTodayOrders>;

/** Today's dine-in and pick-up orders, page by page, and telling their customers to come. */
export function createTodayOrders() {
  const rows = createRows({
    fetch: todayOrder,
    toRow: mapTodayItem,
    keyOf: ({ id }) => id,
    isShared: true,
    belongs: isAwaited,
    newest: asCalled,
    follows: orderNoted,
    failed: '今日订单加载失败',
  });
  return { ...rows, notifyTodayOrder };

  async function notifyTodayOrder({ id, orderId, orderShortNum }: TodayOrderItem): Promise<void> {
    await act({
      on: CALLING_FROM_LIST,
      send: () => notifyTake({ orderId }),
      done: '通知用户取餐成功',
      refused: '通知失败',
      about: nameOfOrder(orderShortNum),
      wanted: id,
      wasDone: () => wasCalled((order) => order.orderId === orderId),
      // The list stays as it is: another order under the finger would call another customer.
      onDone: () => noteOrder(orderId, { calledAt: new Date() }),
      // It may have been called all the same, or be cancelled since.
      onRefused: rows.reload,
    });
  }
}

/** Nobody comes for an order that was cancelled, or paid back as a whole. */
function isAwaited({ orderId, amount }: TodayOrderItem): boolean {
  const repaid = toNumber(knownOf(orderId).refund?.row.realrefundAmount) ?? 0;
  return !isCancelled(orderId) && (repaid === 0 || repaid < Number(amount));
}

function asCalled(order: TodayOrderItem): TodayOrderItem {
  const { calledAt } = knownOf(order.orderId);
  return calledAt && !order.isNotified
    ? { ...order, isNotified: true, notifyTime: toDayAndTime(calledAt) }
    : order;
}

/**
 * Notes who was called from the keypad. An order that was booked may have the number of one of today: then nobody
 * knows which customer it was, and neither reads as called before the service says so.
 */
export async function noteCalled(number: string): Promise<void> {
  const calledAt = new Date();
  const orderIds = new Set<string>();
  const second = await findRow(todayOrder, ({ orderId, orderShortNum }) => {
    if (orderId && textOf(orderShortNum) === number) orderIds.add(orderId);
    return orderIds.size > 1;
  });
  if (second === false) for (const orderId of orderIds) noteOrder(orderId, { calledAt });
}

/** Whether that customer was told to come, lately or at all. Undefined: nobody can tell now. */
export async function wasCalled(
  isIt: (order: TodayPickupOrder) => boolean,
  since?: Date,
): Promise<boolean | undefined> {
  const isLate = (time: unknown) => !since || textOf(time) >= toDayAndTime(since);
  // Several orders may bear the number that was typed.
  const called = await findRow(
    todayOrder,
    (order) =>
      isIt(order) && order.isNotifyUserTakeFood === true && isLate(order.notifyUserTakeFoodTime),
  );
  return called && true;
}

/** Customers of the list are called one at a time: `useActing(CALLING_FROM_LIST)` is the `id` of the order. */
export const CALLING_FROM_LIST = 'customer of today';

export function mapTodayItem(row: TodayPickupOrder, index: number): TodayOrderItem {
  const { orderId = '' } = row;
  return {
    id: orderId || `o${index}`,
    orderId,
    orderShortNum: textOf(row.orderShortNum || '') || orderId.slice(-5),
    orderType: row.orderType === 3 ? '3' : '1',
    amount: textOf(row.amount || '0'),
    notifyTime: textOf(row.notifyUserTakeFoodTime || '-'),
    isNotified: row.isNotifyUserTakeFood === true,
  };
}
