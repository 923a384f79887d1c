import { createStore } from 'zustand/vanilla';
import { resolveIsSelfTakeNew } from '../api/accounts/accountRoles';
import { type OrderListFilter, orderList } from '../api/orders/orders';
import { refundOrderList } from '../api/orders/refunds';
import { createRest } from '../records/atWork';
import { createRowsFrom } from '../records/rows';
import { orderHandled, orderScopeChanged } from '../session/appEvents';
import { account } from '../shop/account';
import { listenToNewDay } from '../ui/calendar/useToday';
import { toCompactDay } from '../util/days';
import { createLatest } from '../util/latest';
import { together } from '../util/together';
import { withGoodsLeft } from './goodsLeft';
import { justMoved, withJustMoved } from './justMoved';
import { FOLLOWS_ORDERS, knownOf } from './knownOrders';
import type { OrderItem } from './orderItem';
import { type OrderListMode, PICK_UP } from './orderKind';
import { createOrderNews } from './orderNews';
import { createOrderPaging, ORDER_PAGE_SIZE } from './orderPaging';
import { shouldHideRefundTerminalFromMainOrderSegment } from './orderRefund';
import { type OrderChoice, orderScopeOf } from './orderScope';
import { hasStatus } from './orderStatus';

interface OrderTabState extends OrderChoice {
  /** New orders came, but those of an earlier day are shown. */
  isBehind?: boolean;
}

/** The order tab without its looks: what the merchant chose to see, and the list that follows from it. */
export type OrderTab = ReturnType<typeof createOrderTab>;

export function createOrderTab() {
  const store = createStore<OrderTabState>(() => ({
    mode: 'takeout',
    takeoutSegment: '全部',
    dineInSegment: '待制作',
    today: thisDay(),
  }));
  const { getState, setState } = store;
  const orders = createRowsFrom({
    ...FOLLOWS_ORDERS,
    startOver: (depth) =>
      createOrderPaging({
        scope: orderScopeOf(getState()),
        fetchPage,
        pageSize: depth > 0 ? Math.min(depth + NEW_ORDERS, MOST_AT_ONCE) : ORDER_PAGE_SIZE,
      }),
    belongs: (order) => {
      const { mode, takeoutSegment } = getState();
      return (
        isOfSegment(order) &&
        !shouldHideRefundTerminalFromMainOrderSegment(order, mode, takeoutSegment)
      );
    },
    failed: '网络异常，订单列表加载失败',
  });
  const lookups = createLatest();
  const news = createOrderNews(showLatest, reload);
  const rest = createRest();

  return {
    store,
    orders: { ...orders, loadFromTop },
    start,
    select,
    selectMode,
    showDay,
    setSeen: news.setSeen,
    comeBack,
  };

  /** Begins to load and to listen. The returned function stops both. */
  function start(): () => void {
    void orders.loadFromTop();
    void account.load();
    return together(
      openAsShop(),
      news.listen(),
      orderHandled.listen(leaveDay),
      rest.stop,
      lookups.drop,
      listenToNewDay(reload),
    );
  }

  /** The merchant comes back to the tab or to the phone, or the line is back. */
  function comeBack(): void {
    if (!account.store.getState().data) void account.load();
    if (!news.catchUp()) reload();
  }

  function select(choice: Partial<OrderChoice>): void {
    lookups.drop();
    const current = getState();
    const isNew = Object.entries(choice).some(
      ([name, value]) => current[name as keyof OrderChoice] !== value,
    );
    if (isNew) show(choice);
  }

  function selectMode(mode: OrderListMode): void {
    select({ mode });
    orderScopeChanged.emit();
  }

  /** One day alone, or without it the latest two; loaded again also when they are shown already. */
  function showDay(day?: string): void {
    lookups.drop();
    rest.stop();
    show({ day, isBehind: false });
    orderScopeChanged.emit();
  }

  /** Orders may have changed: the list is brought up to date in its place. */
  function reload(): void {
    beginToday();
    void orders.reload();
  }

  function loadFromTop(): Promise<void> {
    beginToday();
    return orders.loadFromTop();
  }

  /** New orders came: the list goes back to the latest days. Whoever works on another day is told meanwhile. */
  function showLatest(): void {
    reload();
    const { day, today } = getState();
    if (day && day !== today) setState({ isBehind: true });
    leaveDay();
  }

  /**
   * Back from a chosen day to the latest ones. Those of today stand first there, and stay in place; who works on
   * another day stays with it until they rest: else another order would come under their next tap.
   */
  function leaveDay(): void {
    const { mode, day, today } = getState();
    if (day === today && mode === 'takeout') {
      setState({ day: undefined });
      reload();
    } else if (day && day !== today) {
      rest.wait(() =>
        show({ day: getState().mode === 'dinein' ? thisDay() : undefined, isBehind: false }),
      );
    }
  }

  /**
   * For every load. Whoever looks at the tables of today stays with them when the next day begins, and to the
   * deliveries of today those of the next day are added.
   */
  function beginToday(): void {
    const { mode, day, today } = getState();
    const now = thisDay();
    if (now === today) return;
    setState({ today: now, ...(day === today && { day: mode === 'dinein' ? now : undefined }) });
  }

  /** Shows other orders. Those of the earlier choice go at once. */
  function show(choice: Partial<OrderTabState>): void {
    beginToday();
    setState(choice);
    void orders.ask();
    // Who looks where it went finds it soon. Those at the tables are there at once.
    if (getState().mode === 'takeout' && justMoved().length > 0) news.keepLooking();
  }

  /** An order that has just taken its next step belongs to another segment. */
  function isOfSegment(order: OrderItem): boolean {
    const { status = '0' } = orderScopeOf(getState());
    return status === '0' || !knownOf(order.id).step || hasStatus(order, Number(status));
  }

  /** A dine-in shop begins with its tables once the account is known, unless the merchant has chosen. */
  function openAsShop(): () => void {
    const mayChooseMode = lookups.take();
    const look = () => {
      const { data: shop } = account.store.getState();
      if (!shop || !mayChooseMode()) return;
      const isStillOpen = lookups.take();
      if (resolveIsSelfTakeNew(shop) !== '001') return;
      rest.wait(() => {
        if (isStillOpen()) show({ mode: 'dinein', day: thisDay() });
      });
    };
    look();
    return account.store.subscribe(look);
  }
}

function thisDay(): string {
  return toCompactDay(new Date());
}

/** So many new orders still come with one answer when the shown ones are read again. */
const NEW_ORDERS = 5;

/** Orders of one page when a list that was read far down is read again. */
const MOST_AT_ONCE = 50;

function fetchPage(filter: OrderListFilter) {
  if (filter.isNeedHandle) return fetchRefunds(filter);
  const orders = withGoodsLeft(orderList(filter));
  return filter.is_pick_up === PICK_UP.dineIn ? withJustMoved(orders, filter) : orders;
}

/** Only in the list of refunds, `amount` is what the customer asked back. */
async function fetchRefunds(filter: OrderListFilter): ReturnType<typeof refundOrderList> {
  const answer = await refundOrderList(filter);
  if (!answer.success) return answer;
  const data = answer.data.map((row) => ({ ...row, refundAmount: row.refundAmount ?? row.amount }));
  return { ...answer, data };
}
