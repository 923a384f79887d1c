import { todoOrderList } from '../api/orders';
import { toCompactDay } from '../util/days';
import { isOrderRefundTerminal } from './orderItem';
import { createOrderPages } from './orderPages';

export type ToMakeOrders = ReturnType<typeof createToMakeOrders>;

/** Today's orders whose meal is still to be made. */
export function createToMakeOrders() {
  const { refresh, ...pages } = createOrderPages({
    pageSize: 10,
    fetchPage: (page) =>
      todoOrderList({
        deliveryDate: toCompactDay(new Date()),
        mealStatus: '0',
        orderByType: '2',
        isNeedTotal: '1',
        ...page,
      }),
    isShown: (order) => !isOrderRefundTerminal(order),
  });
  return { ...pages, loadToMakeOrders: refresh };
}
