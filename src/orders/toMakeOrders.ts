import { todoOrderList } from '../api/orders/orders';
import { createRows } from '../records/rows';
import { toCompactDay } from '../util/days';
import { orderKey, orderListItemToOrderItem } from './orderItem';
import { isOrderRefundTerminal } from './orderRefund';

export type ToMakeOrders = ReturnType<typeof createToMakeOrders>;

/** Today's orders whose meal is still to be made. */
export function createToMakeOrders() {
  return createRows({
    fetch: (page) =>
      todoOrderList({
        deliveryDate: toCompactDay(new Date()),
        mealStatus: '0',
        orderByType: '2',
        isNeedTotal: '1',
        ...page,
      }),
    toRow: orderListItemToOrderItem,
    keyOf: orderKey,
    pageSize: 10,
    isShown: (order) => !isOrderRefundTerminal(order),
    failed: '订单列表加载失败',
  });
}
