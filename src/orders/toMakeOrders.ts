import { todoOrderList } from '../api/orders/orders';
import { readInTurn, readPages } from '../records/readPages';
import { createRowsFrom } from '../records/rows';
import { mealDays, toCompactDay } from '../util/days';
import { withGoodsLeft } from './goodsLeft';
import { FOLLOWS_ORDERS, knownOf } from './knownOrders';
import { orderKey, orderListItemToOrderItem } from './orderItem';
import { isOrderRefundTerminal } from './orderRefund';

/** Today's orders whose meal is still to be made. */
export function createToMakeOrders() {
  return createRowsFrom({
    startOver: () => readInTurn(mealDays().map(readDay)),
    ...FOLLOWS_ORDERS,
    // Whatever was done with an order, its meal is no longer to be made.
    belongs: (order) => !isOrderRefundTerminal(order) && !knownOf(order.id).step,
    failed: '订单列表加载失败',
  });
}

function readDay(day: Date) {
  return readPages({
    fetch: (page) =>
      withGoodsLeft(
        todoOrderList({
          deliveryDate: toCompactDay(day),
          mealStatus: '0',
          orderByType: '2',
          isNeedTotal: '1',
          ...page,
        }),
      ),
    toRow: orderListItemToOrderItem,
    keyOf: orderKey,
    pageSize: 10,
  });
}
