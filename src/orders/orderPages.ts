import { createStore } from 'zustand/vanilla';
import type { OrderListItem } from '../api/orders';
import type { PageResult } from '../api/outcome';
import { failure } from '../net/answer';
import { createLatest } from '../util/latest';
import { toNumber } from '../util/numbers';
import { appendOrderItemsUniqueById, type OrderItem, orderListItemToOrderItem } from './orderItem';
import type { OrderListState } from './orderLists';

export interface OrderPagesState extends OrderListState {
  /** How many the service knows of. */
  count: number;
}

interface OrderPagesOptions {
  pageSize: number;
  /** Further pages come with the time at which the first order of page 1 was paid. */
  fetchPage(
    page: { pageNo: number; pageSize: number },
    firstPaidTime?: unknown,
  ): Promise<PageResult<OrderListItem>>;
  isShown?(order: OrderItem): boolean;
}

/**
 * Orders that the service lists page by page, while the merchant works on them. Those dealt with may
 * leave the service's list, and the ones behind them move up. So what counts is the place reached in
 * that list, not the number of the last page: orders that are known already are passed over.
 */
export function createOrderPages({ pageSize, fetchPage, isShown = () => true }: OrderPagesOptions) {
  const list = createStore<OrderPagesState>(() => ({
    items: [],
    count: 0,
    hasMore: true,
    isOutdated: false,
    loading: 'reset',
  }));
  const loads = createLatest();
  const removed = new Set<string>();
  /** How many of the service's rows were read, and which stood behind the orders shown then. */
  let reached = 0;
  let rowsThen: OrderListItem[] = [];
  let firstPaidTime: unknown;
  let lastLoad: 'reset' | 'more' = 'reset';

  return {
    list,
    refresh: () => load('reset'),
    loadMore: () => loadMore(),
    /** Repeats the load that failed. */
    retry: () => load(lastLoad),
    remove,
    clear,
  };

  async function loadMore(isNextForSure = false): Promise<void> {
    const { hasMore, loading, errorTitle } = list.getState();
    if (hasMore && !loading && !errorTitle) await load('more', isNextForSure);
  }

  /** The order belongs in this list no longer. After the last one it is time to look for others. */
  function remove(orderId: string): void {
    removed.add(orderId);
    const { items, count, loading } = list.getState();
    const rest = items.filter(({ id }) => id !== orderId);
    if (rest.length === items.length) return;
    list.setState({ items: rest, count: Math.max(0, count - 1) });
    if (rest.length === 0 && !loading) void load('reset');
  }

  function clear(): void {
    loads.drop();
    removed.clear();
    startOver();
    list.setState(list.getInitialState(), true);
  }

  async function load(loading: 'reset' | 'more', isNextForSure = false): Promise<void> {
    const isNewest = loads.take();
    const isReset = loading === 'reset';
    const dealtWith = countDealtWith();
    const removedBefore = removed.size;
    const pageNo = isReset ? 1 : Math.floor((reached - dealtWith) / pageSize) + 1;
    lastLoad = loading;
    list.setState({ loading, errorTitle: undefined });
    const answer = await fetchPage({ pageNo, pageSize }, isReset ? undefined : firstPaidTime).catch(
      () => failure('网络异常，订单列表加载失败'),
    );
    if (!isNewest()) return;
    if (!answer.success) {
      fail(answer.message.trim() || '订单列表加载失败');
      return;
    }

    const rows = answer.data;
    const total = toNumber(answer.total);
    const found = rows.map(orderListItemToOrderItem).filter(({ id }) => !removed.has(id));
    const { items: known, count } = list.getState();
    const shown = isReset ? [] : known;
    // Customers cancel, and colleagues finish orders on phones of their own. After that, a page
    // without a known order may have skipped some: the page before it is read again first.
    const isNext =
      isNextForSure ||
      pageNo === 1 ||
      total === undefined ||
      total === count ||
      found.some(({ id }) => shown.some((order) => order.id === id));
    const items = isNext ? appendOrderItemsUniqueById(shown, found.filter(isShown)) : shown;
    // Nobody knows whether the page came before or after what was done meanwhile: the place stays,
    // and the page is asked for again.
    const isSteady = removed.size === removedBefore && countDealtWith() === dealtWith;
    if (isReset) firstPaidTime = rows[0]?.statusPaidTime;
    if (isSteady || !isNext) {
      reached = isNext ? (pageNo - 1) * pageSize + rows.length : (pageNo - 2) * pageSize;
      rowsThen = items.map(({ raw }) => raw);
    } else if (isReset) {
      startOver();
    }
    list.setState({
      items,
      count: isNext ? (total ?? items.length) - (rows.length - found.length) : count,
      hasMore: rows.length >= pageSize || !isSteady || !isNext,
      isOutdated: false,
      loading: undefined,
    });
    // From a page that joins the orders shown, one goes straight on to the next: to doubt that one too
    // would lead back and forth for ever where the service's total is late or missing.
    if (items.length === shown.length) await loadMore(isNext && isSteady);
  }

  function countDealtWith(): number {
    const rowsNow = new Set(list.getState().items.map(({ raw }) => raw));
    return rowsThen.filter((row) => !rowsNow.has(row)).length;
  }

  function startOver(): void {
    reached = 0;
    rowsThen = [];
  }

  function fail(errorTitle: string): void {
    if (list.getState().isOutdated) list.setState({ items: [], isOutdated: false });
    list.setState({ errorTitle, loading: undefined });
  }
}
