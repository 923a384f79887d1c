import { createStore } from 'zustand/vanilla';
import { orderList } from '../api/orders/orders';
import { type RowReader, readInTurn, readPages } from '../records/readPages';
import { createRowsFrom } from '../records/rows';
import { listenToNewDay } from '../ui/calendar/useToday';
import { addDays, mealDays, startOfDay, toCompactDay } from '../util/days';
import { withGoodsLeft } from './goodsLeft';
import { FOLLOWS_ORDERS } from './knownOrders';
import { type OrderItem, orderKey, orderListItemToOrderItem } from './orderItem';
import { ORDER_STATUS } from './orderStatus';

export type AdvanceOrders = ReturnType<typeof createAdvanceOrders>;

/** The orders that customers booked for today or one of the next two days. It outlives its page. */
export function createAdvanceOrders() {
  const store = createStore(() => ({ daysAhead: 0 }));
  const rows = createRowsFrom({
    startOver: () => readBookings(store.getState().daysAhead),
    ...FOLLOWS_ORDERS,
    failed: '订单列表加载失败',
  });

  return {
    store,
    rows,
    selectDay(daysAhead: number): void {
      store.setState({ daysAhead });
      void rows.ask({ keepsRows: true });
    },
    /** Begins to load and to listen. The returned function ends that. */
    start(): () => void {
      void rows.ask({ keepsRows: true });
      return listenToNewDay(rows.reload);
    },
  };
}

function readBookings(daysAhead: number): RowReader<OrderItem> {
  const today = startOfDay(new Date());
  if (daysAhead > 0) return readDay(addDays(today, daysAhead));
  // Of the evening before, only what is still to be made matters.
  return readInTurn(
    mealDays().map((day) => readDay(day, day < today ? { status: ORDER_STATUS.toMake } : {})),
  );
}

function readDay(day: Date, filter: { status?: number } = {}): RowReader<OrderItem> {
  return readPages({
    fetch: (page) =>
      withGoodsLeft(
        orderList({ isBookOnly: 1, deliveryDate: toCompactDay(day), ...filter, ...page }),
      ),
    toRow: orderListItemToOrderItem,
    keyOf: orderKey,
    pageSize: 50,
  });
}
