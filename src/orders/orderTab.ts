import { createStore } from 'zustand/vanilla';
import { resolveIsSelfTakeNew } from '../api/accounts/accountRoles';
import { type OrderListFilter, orderList } from '../api/orders/orders';
import { refundOrderList } from '../api/orders/refunds';
import { createRowsFrom } from '../records/rows';
import { untilRest } from '../records/rowsInPlace';
import { orderScopeChanged, ordersChanged } from '../session/appEvents';
import { account } from '../shop/account';
import { listenToNewDay } from '../ui/calendar/useToday';
import { toCompactDay } from '../util/days';
import { createLatest } from '../util/latest';
import { together } from '../util/together';
import { withGoodsLeft } from './goodsLeft';
import { createOrderActions } from './orderActions';
import { type OrderItem, orderKey, orderVersion } from './orderItem';
import type { OrderListMode } from './orderKind';
import { createOrderLists } from './orderLists';
import { createOrderNews } from './orderNews';
import { createOrderPaging, ORDER_PAGE_SIZE } from './orderPaging';
import { shouldHideRefundTerminalFromMainOrderSegment } from './orderRefund';
import { type OrderChoice, orderScopeOf } from './orderScope';

interface OrderTabState extends OrderChoice {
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
    reloads: 0,
  }));
  const { getState, setState } = store;
  const orders = createRowsFrom({
    startOver: (rowsAgain) =>
      createOrderPaging({
        scope: orderScopeOf(getState()),
        fetchPage,
        pageSize: rowsAgain > 0 ? Math.min(rowsAgain + NEW_ORDERS, MOST_AT_ONCE) : ORDER_PAGE_SIZE,
      }),
    keyOf: orderKey,
    versionOf: orderVersion,
    isShown: (order) => {
      const { mode, takeoutSegment } = getState();
      return !shouldHideRefundTerminalFromMainOrderSegment(order, mode, takeoutSegment);
    },
    isBusy: true,
    failed: '网络异常，订单列表加载失败',
  });
  const lists = createOrderLists();
  lists.join({ ...orders, change: changeOrder });
  const lookups = createLatest();
  const news = createOrderNews(showLatest);
  let isSeen = true;
  let rest: ReturnType<typeof setTimeout> | undefined;

  return {
    store,
    orders: { ...orders, refresh },
    lists,
    actions: createOrderActions(lists.update, lists.lookUpAgain),
    start,
    select,
    selectMode,
    showDay,
    reload,
    setSeen,
    comeBack,
  };

  /** Begins to load and to listen. The returned function stops both. */
  function start(): () => void {
    void orders.refresh();
    void account.load();
    return together(
      openAsShop(),
      ordersChanged.listen((change) => {
        if (change !== 'byMerchant') news.tell();
        else if (isSeen) reload();
      }),
      news.stop,
      () => clearTimeout(rest),
      listenToNewDay(showLatest),
    );
  }

  function setSeen(isSeenNow: boolean): void {
    isSeen = isSeenNow;
    news.setSeen(isSeen);
    // Who has just come back is not at work on the list yet.
    if (isSeen) orders.awaitNews();
  }

  /** The merchant comes back to the tab or to the phone, or the line is back. */
  function comeBack(): void {
    if (!account.store.getState().data) void account.load();
    if (!news.catchUp()) reload();
  }

  function select(choice: Partial<OrderChoice>): void {
    const current = getState();
    const isNew = Object.entries(choice).some(
      ([name, value]) => current[name as keyof OrderChoice] !== value,
    );
    if (isNew) show(choice);
  }

  function selectMode(mode: OrderListMode): void {
    lookups.drop();
    select({ mode });
    orderScopeChanged.emit();
  }

  /** One day alone, or without it the latest two; loaded again also when they are shown already. */
  function showDay(day?: string): void {
    lookups.drop();
    show({ day });
    orderScopeChanged.emit();
  }

  /** Orders may have changed: all lists of the tab are brought up to date, each in its place. */
  function reload(): void {
    reloadOtherLists();
    setState({ today: toCompactDay(new Date()) });
    void orders.reload();
  }

  function reloadOtherLists(): void {
    setState(({ reloads }) => ({ reloads: reloads + 1 }));
  }

  function refresh(): Promise<void> {
    setState({ today: toCompactDay(new Date()) });
    return orders.refresh();
  }

  /**
   * New orders came, or a day began: the list goes back to the latest days, once nobody works on the day
   * that is shown.
   */
  function showLatest(): void {
    clearTimeout(rest);
    const { mode, day } = getState();
    const latest = mode === 'dinein' && day ? toCompactDay(new Date()) : undefined;
    if (latest === day) {
      reload();
    } else if (isSeen && untilRest() > 0) {
      rest = setTimeout(showLatest, untilRest());
    } else {
      reloadOtherLists();
      show({ day: latest });
    }
  }

  /** Shows other orders. Those of the earlier choice go at once. */
  function show(choice: Partial<OrderChoice>): void {
    setState({ ...choice, today: toCompactDay(new Date()) });
    void orders.ask();
  }

  /** An order that has taken its next step belongs to another segment, and leaves this one at once. */
  function changeOrder(id: string, update: (order: OrderItem) => OrderItem): void {
    const find = () => orders.store.getState().items.find((order) => orderKey(order) === id);
    const before = find();
    orders.change(id, update);
    const after = find();
    const { status = '0' } = orderScopeOf(getState());
    const hasMovedOn = before && after && orderVersion(before) !== orderVersion(after);
    if (status !== '0' && hasMovedOn) orders.remove(id);
  }

  /** A dine-in shop begins with today's tables once the account is known, unless the merchant has chosen. */
  function openAsShop(): () => void {
    const mayChooseMode = lookups.take();
    const look = () => {
      const { data: shop } = account.store.getState();
      if (!shop || !mayChooseMode()) return;
      lookups.drop();
      if (resolveIsSelfTakeNew(shop) === '001') {
        show({ mode: 'dinein', day: toCompactDay(new Date()) });
      }
    };
    look();
    return account.store.subscribe(look);
  }
}

/** So many new orders still come with one answer when the shown ones are read again. */
const NEW_ORDERS = 5;

/** Orders of one page when a list that was read far down is read again. */
const MOST_AT_ONCE = 50;

function fetchPage(filter: OrderListFilter) {
  return filter.isNeedHandle ? fetchRefunds(filter) : withGoodsLeft(orderList(filter));
}

/** Only in the list of refunds, `amount` is what the customer asked back. */
async function fetchRefunds(filter: OrderListFilter): ReturnType<typeof refundOrderList> {
  const answer = await refundOrderList(filter);
  if (!answer.success) return answer;
  const data = answer.data.map((row) => ({ ...row, refundAmount: row.refundAmount ?? row.amount }));
  return { ...answer, data };
}
