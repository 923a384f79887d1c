import { createStore } from 'zustand/vanilla';
import { getAccountInfo } from '../api/account';
import { getAccountRoles, resolveIsSelfTakeNew } from '../api/accountRoles';
import { type OrderListFilter, orderList } from '../api/orders';
import { refundOrderList } from '../api/refunds';
import {
  addSafeDeviceListener,
  EVT_LATEST_TWO_DAYS_REFRESH,
  emitOrderListDateScopeChanged,
  takeShopTicket,
} from '../session/appEvents';
import { listenToNewDay } from '../ui/useToday';
import { toCompactDay } from '../util/days';
import { createLatest } from '../util/latest';
import { createOrderActions } from './orderActions';
import {
  type OrderItem,
  type OrderListMode,
  shouldHideRefundTerminalFromMainOrderSegment,
} from './orderItem';
import { createOrderLists, type OrderListState } from './orderLists';
import { createOrderPaging } from './orderPaging';
import { type OrderChoice, orderScopeOf } from './orderScope';

export interface OrderTabState extends OrderChoice {
  isGroveKeeper: boolean;
  /** Goes up whenever orders may have changed elsewhere: other lists of the tab load again too. */
  reloads: number;
}

/**
 * The order tab without its looks: what the merchant chose to see, the list that follows from it,
 * and what the tab's own pages share. Every list that joins `lists` shows what the `actions` did.
 */
export type OrderTab = ReturnType<typeof createOrderTab>;

export function createOrderTab() {
  const store = createStore<OrderTabState>(() => ({
    mode: 'takeout',
    takeoutSegment: '全部',
    dineInSegment: '待制作',
    today: toCompactDay(new Date()),
    isGroveKeeper: false,
    reloads: 0,
  }));
  const { getState, setState } = store;
  const list = createStore<OrderListState>(() => ({ items: [], hasMore: true, loading: 'reset' }));
  const lists = createOrderLists();
  lists.join(list);
  const { loadOrderListPage } = createOrderPaging({
    list,
    readScope: () => orderScopeOf(getState()),
    fetchPage,
  });
  const lookups = createLatest();

  return {
    store,
    list,
    lists,
    actions: createOrderActions(lists.update),
    start,
    select,
    selectMode,
    showDay,
    reload,
    refresh,
    loadMore,
    retry,
  };

  /** Begins to load and to listen; the answer ends both. */
  function start(): () => void {
    void show();
    void lookUpAccount();
    const refreshes = addSafeDeviceListener(EVT_LATEST_TWO_DAYS_REFRESH, showLatest);
    const clock = setInterval(lists.tick, 1000);
    const stopFollowingDays = listenToNewDay(showLatest);
    return () => {
      refreshes.remove();
      clearInterval(clock);
      stopFollowingDays();
    };
  }

  function select(choice: Partial<OrderChoice>): void {
    const current = getState();
    const isNew = Object.entries(choice).some(
      ([name, value]) => current[name as keyof OrderChoice] !== value,
    );
    if (isNew) void show(choice);
  }

  function selectMode(mode: OrderListMode): void {
    lookups.drop();
    select({ mode });
    emitOrderListDateScopeChanged();
  }

  /** One day alone, or without it the latest two; loaded again also when they are shown already. */
  function showDay(day?: string): void {
    lookups.drop();
    void show({ day });
    emitOrderListDateScopeChanged();
  }

  /** Orders may have changed elsewhere: all lists of the tab load again. */
  function reload(choice?: Partial<OrderChoice>): void {
    setState(({ reloads }) => ({ reloads: reloads + 1 }));
    void show(choice);
  }

  /** As `reload`, for a merchant who pulls the list down: its orders stay until new ones come. */
  function refresh(): Promise<void> {
    setState({ today: toCompactDay(new Date()) });
    return load(true);
  }

  function loadMore(): void {
    if (!list.getState().loading) void load(false);
  }

  /** After a failure: goes on where there is more to come, else loads the list again. */
  function retry(): Promise<void> {
    return load(!list.getState().hasMore);
  }

  /** Orders changed, or a day began: the list goes back to the latest days. */
  function showLatest(): void {
    const { mode, day } = getState();
    reload({ day: mode === 'dinein' && day ? toCompactDay(new Date()) : undefined });
  }

  /**
   * Loads the list from its top. The old orders go at once: in a list that changes under the
   * finger, a press meant for one order hits another.
   */
  function show(choice: Partial<OrderChoice> = {}): Promise<void> {
    setState({ ...choice, today: toCompactDay(new Date()) });
    list.setState({ items: [], hasMore: true, errorTitle: undefined });
    return load(true);
  }

  /** Loads until the merchant sees a change: a page may hold nothing but hidden orders. */
  async function load(reset: boolean): Promise<void> {
    const shownBefore = reset ? 0 : countShown();
    let isApplied = await loadOrderListPage(reset);
    while (isApplied && mayShowMore() && countShown() === shownBefore) {
      isApplied = await loadOrderListPage(false);
    }
  }

  function countShown(): number {
    return list.getState().items.filter((item) => isOrderShown(item, getState())).length;
  }

  function mayShowMore(): boolean {
    const { hasMore, errorTitle } = list.getState();
    return hasMore && !errorTitle;
  }

  /** A dine-in shop begins with today's tables, unless the merchant has chosen meanwhile. */
  async function lookUpAccount(): Promise<void> {
    const isSameShop = takeShopTicket();
    const mayChooseMode = lookups.take();
    const answer = await getAccountInfo();
    if (!answer.success || !isSameShop()) return;
    setState({ isGroveKeeper: getAccountRoles(answer.data).isGroveKeeper });
    if (mayChooseMode() && resolveIsSelfTakeNew(answer.data) === '001') {
      void show({ mode: 'dinein', day: toCompactDay(new Date()) });
    }
  }
}

export function isOrderShown(item: OrderItem, { mode, takeoutSegment }: OrderChoice): boolean {
  return !shouldHideRefundTerminalFromMainOrderSegment(item, mode, takeoutSegment);
}

function fetchPage(filter: OrderListFilter) {
  return filter.isNeedHandle ? refundOrderList(filter) : orderList(filter);
}
