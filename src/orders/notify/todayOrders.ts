import { createStore } from 'zustand/vanilla';
import { notifyTake, type TodayPickupOrder, todayOrder } from '../../api/verification';
import { failure } from '../../net/answer';
import { showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { textOf } from '../../util/text';
import { fmtTime } from '../orderTimes';

const PAGE_SIZE = 20;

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

export function mapTodayItem(row: TodayPickupOrder, index: number): TodayOrderItem {
  const orderId = textOf(row.orderId || '');
  return {
    id: orderId || `o${index}`,
    orderId,
    orderShortNum: textOf(row.orderShortNum || '') || orderId.slice(-5),
    orderType: row.orderType === '3' ? '3' : '1',
    amount: textOf(row.amount || '0'),
    notifyTime: textOf(row.notifyUserTakeFoodTime || '-'),
    isNotified: row.isNotifyUserTakeFood === '1',
  };
}

/** The list, the list pulled down to refresh it, or more of it. */
type Load = 'list' | 'refresh' | 'more';

export interface TodayOrdersState {
  items: TodayOrderItem[];
  hasMore: boolean;
  loading?: Load;
  /** What could not be loaded last, and why. */
  failed?: Load;
  errorTitle?: string;
  /** A customer is being told: one at a time. */
  isNotifying: boolean;
}

export type TodayOrders = ReturnType<typeof createTodayOrders>;

/** Today's dine-in and pick-up orders, page by page, and telling their customers to come. */
export function createTodayOrders() {
  const list = createStore<TodayOrdersState>(() => ({
    items: [],
    hasMore: true,
    isNotifying: false,
  }));
  const latestLoad = createLatest();
  const latestNotice = createLatest();
  let pageReached = 1;

  return {
    list,
    notifyTodayOrder,
    open: () => loadTodayOrders('list'),
    refresh: () => loadTodayOrders('refresh'),
    loadMore,
    /** Repeats the load that failed. */
    retry: () => loadTodayOrders(list.getState().failed ?? 'list'),
    clear,
  };

  async function loadTodayOrders(loading: Load): Promise<void> {
    const isLatest = latestLoad.take();
    list.setState({ loading });
    const pageNo = loading === 'more' ? pageReached + 1 : 1;
    const answer = await todayOrder({ pageNo, pageSize: PAGE_SIZE }).catch(() =>
      failure('网络异常，今日订单加载失败'),
    );
    if (!isLatest()) return;
    if (!answer.success) {
      const errorTitle = answer.message.trim() || '今日订单加载失败';
      list.setState({ loading: undefined, failed: loading, errorTitle });
      return;
    }
    pageReached = pageNo;
    const shown = pageNo === 1 ? [] : list.getState().items;
    list.setState({
      items: [...shown, ...newOrders(shown, answer.data.map(mapTodayItem))],
      hasMore: answer.data.length >= PAGE_SIZE,
      loading: undefined,
      failed: undefined,
      errorTitle: undefined,
    });
  }

  async function loadMore(): Promise<void> {
    const { items, hasMore, loading, failed } = list.getState();
    if (items.length > 0 && hasMore && !loading && failed !== 'more') await loadTodayOrders('more');
  }

  async function notifyTodayOrder(orderId: string): Promise<void> {
    const isLatest = latestNotice.take();
    list.setState({ isNotifying: true });
    const answer = await notifyTake({ orderId }).catch(() => failure('网络异常，请重试'));
    if (!isLatest()) return;
    list.setState({ isNotifying: false });
    if (answer.success) {
      markNotified(orderId);
      void loadTodayOrders('list');
    }
    showTip('提示', answer.success ? '通知用户取餐成功' : answer.message || '通知失败');
  }

  /** Nobody is told twice, not even when the list can't be loaded again. */
  function markNotified(orderId: string): void {
    const notice = { isNotified: true, notifyTime: fmtTime(Date.now()) };
    list.setState(({ items }) => ({
      items: items.map((order) => (order.orderId === orderId ? { ...order, ...notice } : order)),
    }));
  }

  function clear(): void {
    latestLoad.drop();
    latestNotice.drop();
    list.setState(list.getInitialState(), true);
  }
}

/** New orders push the pages on, so a page can begin with orders that are shown already. */
function newOrders(shown: TodayOrderItem[], found: TodayOrderItem[]): TodayOrderItem[] {
  const known = new Set(shown.map(({ id }) => id));
  return found.filter(({ id }) => !known.has(id));
}
