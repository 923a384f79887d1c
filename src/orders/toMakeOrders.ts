import { createStore } from 'zustand/vanilla';
import { todoOrderList } from '../api/orders';
import { failure } from '../net/answer';
import { toYmd } from '../util/days';
import { createLatest } from '../util/latest';
import { toNumber } from '../util/numbers';
import {
  appendOrderItemsUniqueById,
  isOrderRefundTerminal,
  type OrderItem,
  orderListItemToOrderItem,
} from './orderItem';

const PAGE_SIZE = 10;

export interface ToMakeOrdersState {
  items: OrderItem[];
  /** How many the service knows of. */
  count: number;
  hasMore: boolean;
  /** What is on its way: the list anew, or more of it. */
  loading?: 'refresh' | 'more';
  /** Why the last load failed. */
  errorTitle?: string;
}

export type ToMakeOrders = ReturnType<typeof createToMakeOrders>;

/**
 * Today's orders whose meal is still to be made. The service's list shrinks with every meal made,
 * so a page number alone would skip orders: what counts is the place that was reached in the list.
 */
export function createToMakeOrders() {
  const list = createStore<ToMakeOrdersState>(() => ({ items: [], count: 0, hasMore: true }));
  const latest = createLatest();
  /** How many of the service's rows were read. */
  let reached = 0;
  /** Orders that left while a page was on its way. Nobody knows whether that page still has them. */
  let leftMeanwhile = new Set<string>();
  let wasRefresh = true;

  async function loadToMakeOrders(refresh = true): Promise<void> {
    const isLatest = latest.take();
    leftMeanwhile = new Set();
    wasRefresh = refresh;
    list.setState({ loading: refresh ? 'refresh' : 'more' });
    const pageNo = refresh ? 1 : Math.floor(reached / PAGE_SIZE) + 1;
    const answer = await todoOrderList({
      deliveryDate: toYmd(new Date()),
      mealStatus: '0',
      orderByType: '2',
      isNeedTotal: '1',
      pageNo,
      pageSize: PAGE_SIZE,
    }).catch(() => failure('网络异常，待制作订单加载失败'));
    if (!isLatest()) return;
    if (!answer.success) {
      const errorTitle = answer.message.trim() || '待制作订单加载失败';
      list.setState({ loading: undefined, errorTitle });
      return;
    }

    const rows = answer.data;
    const found = rows.map(orderListItemToOrderItem).filter(({ id }) => !leftMeanwhile.has(id));
    const toMake = found.filter((order) => !isOrderRefundTerminal(order));
    const shown = refresh ? [] : list.getState().items;
    const items = appendOrderItemsUniqueById(shown, toMake);
    // Where the list moved under the page, the place stays, and the page is asked for again.
    const isSteady = leftMeanwhile.size === 0;
    if (isSteady) reached = (pageNo - 1) * PAGE_SIZE + rows.length;
    else if (refresh) reached = 0;
    list.setState({
      items,
      count: (toNumber(answer.total) ?? items.length) - (rows.length - found.length),
      hasMore: rows.length >= PAGE_SIZE || !isSteady,
      loading: undefined,
      errorTitle: undefined,
    });
    if (items.length === shown.length) await loadMore();
  }

  async function loadMore(): Promise<void> {
    const { hasMore, loading, errorTitle } = list.getState();
    if (hasMore && !loading && !errorTitle) await loadToMakeOrders(false);
  }

  return {
    list,
    loadToMakeOrders,
    loadMore,

    /** Repeats the load that failed. */
    retry: () => loadToMakeOrders(wasRefresh),

    /** The order's meal was made, or nobody wants it any more. */
    remove(orderId: string): void {
      leftMeanwhile.add(orderId);
      const { items, count } = list.getState();
      const rest = items.filter(({ id }) => id !== orderId);
      if (rest.length === items.length) return;
      reached = Math.max(0, reached - 1);
      list.setState({ items: rest, count: Math.max(0, count - 1) });
      if (rest.length === 0) loadMore();
    },

    clear(): void {
      latest.drop();
      reached = 0;
      list.setState(list.getInitialState(), true);
    },
  };
}
