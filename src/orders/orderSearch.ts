import { createStore } from 'zustand/vanilla';
import { type OrderListFilter, type OrderListItem, orderList } from '../api/orders';
import { createLatest } from '../util/latest';
import {
  appendOrderItemsUniqueById,
  dedupeOrderItemsById,
  type OrderItem,
  orderListItemToOrderItem,
} from './orderItem';
import type { OrderListState } from './orderWalk';

export interface OrderSearchState extends OrderListState {
  /** The orders shown are still those of the search before. */
  isOutdated: boolean;
}

/** The orders that the service finds for a filter, page by page. */
export type OrderSearch = ReturnType<typeof createOrderSearch>;

export function createOrderSearch(pageSize = 10) {
  const list = createStore<OrderSearchState>(() => ({
    items: [],
    hasMore: true,
    isOutdated: false,
    loading: 'reset',
  }));
  const loads = createLatest();
  let filter: OrderListFilter = {};
  let pagesRead = 0;
  let cursor: unknown;
  /** The rows as the service gave them; an order that was dealt with since has another one. */
  let untouched = new WeakSet<OrderListItem>();
  let failedLoad = refresh;

  /** Shows the orders of another filter. Those shown stay until the answer comes. */
  function search(next: OrderListFilter): Promise<void> {
    const isOther = JSON.stringify(next) !== JSON.stringify(filter);
    filter = next;
    list.setState(({ isOutdated, items }) => ({
      isOutdated: items.length > 0 && (isOutdated || isOther),
    }));
    return refresh();
  }

  async function refresh(): Promise<void> {
    const isNewest = loads.take();
    list.setState({ loading: 'reset', errorTitle: undefined });
    const answer = await orderList({ ...filter, pageNo: 1, pageSize });
    if (!isNewest()) return;
    if (!answer.success) {
      if (list.getState().isOutdated) list.setState({ items: [], isOutdated: false });
      return fail(answer.message, refresh);
    }
    pagesRead = 1;
    cursor = answer.data[0]?.statusPaidTime;
    untouched = new WeakSet(answer.data);
    const items = dedupeOrderItemsById(answer.data.map(orderListItemToOrderItem));
    show(items, answer.data.length >= pageSize);
  }

  async function loadMore(): Promise<void> {
    const { items, loading } = list.getState();
    if (loading) return;
    const isNewest = loads.take();
    list.setState({ loading: 'more', errorTitle: undefined });
    // Orders that were dealt with may have left the service's list, and the next ones moved up.
    const touched = items.filter(({ raw }) => !untouched.has(raw)).length;
    let pageNo = pagesRead + 1 - Math.ceil(touched / pageSize);
    while (true) {
      const answer = await orderList({
        ...filter,
        pageNo,
        pageSize,
        firstPageFirstOrderPaidTime: cursor,
      });
      if (!isNewest()) return;
      if (!answer.success) return fail(answer.message, loadMore);
      const shown = list.getState().items;
      const longer = appendOrderItemsUniqueById(shown, answer.data.map(orderListItemToOrderItem));
      const isFull = answer.data.length >= pageSize;
      if (longer !== shown || !isFull || pageNo > pagesRead) {
        pagesRead = pageNo;
        untouched = new WeakSet([...items.map(({ raw }) => raw), ...answer.data]);
        return show(longer, isFull);
      }
      pageNo += 1;
    }
  }

  function show(items: OrderItem[], hasMore: boolean): void {
    list.setState({ items, hasMore, isOutdated: false, loading: undefined });
  }

  function fail(message: string, load: () => Promise<void>): void {
    failedLoad = load;
    list.setState({ errorTitle: message || '网络异常，订单列表加载失败', loading: undefined });
  }

  return { list, search, refresh, loadMore, retry: () => failedLoad() };
}
