import { createStore } from 'zustand/vanilla';
import { mealChanged, orderScopeChanged, ordersChanged } from '../session/appEvents';
import { listenToNewDay } from '../ui/calendar/useToday';
import { together } from '../util/together';
import { createOrderActions } from './orderActions';
import type { OrderItem } from './orderItem';
import { createOrderNews } from './orderNews';
import { createRefundRequests } from './refund/refundRequests';
import { createRefundReviews } from './refund/refundReviews';
import { createToMakeOrders } from './toMakeOrders';

type PendingSegment = 'refund' | 'waitMake';

interface PendingTabState {
  segment: PendingSegment;
  /** Goes up when another segment has come up by itself. */
  turns: number;
  /** The order whose goods are shown. */
  goodsOf?: OrderItem;
}

/** The pending tab without its looks: today's work that waits for the merchant. */
export type PendingTab = ReturnType<typeof createPendingTab>;

export function createPendingTab() {
  const store = createStore<PendingTabState>(() => ({ segment: 'refund', turns: 0 }));
  const { getState, setState } = store;
  const refunds = createRefundRequests();
  const toMake = createToMakeOrders();
  const reviews = createRefundReviews(refunds);
  const news = createOrderNews(showNews);

  return {
    store,
    refunds,
    toMake,
    actions: createOrderActions(toMake.remove, toMake.reload),
    reviews,
    start,
    select,
    setSeen,
    comeBack,
    showGoods: (goodsOf: OrderItem) => setState({ goodsOf }),
    closeGoods: () => setState({ goodsOf: undefined }),
  };

  /** Begins to load and to listen. The returned function stops both. */
  function start(): () => void {
    reload();
    return together(
      ordersChanged.listen(news.tell),
      news.stop,
      orderScopeChanged.listen(() => select('waitMake')),
      mealChanged.listen(toMake.remove),
      listenToNewDay(reload),
    );
  }

  function setSeen(isSeen: boolean): void {
    news.setSeen(isSeen);
    // Who has just come back is not at work on the lists yet.
    if (!isSeen) return;
    refunds.awaitNews();
    toMake.awaitNews();
  }

  /** The merchant comes back to the tab or to the phone, or the line is back. */
  function comeBack(): void {
    if (!news.catchUp()) reload();
  }

  /**
   * Orders came or changed: the meals to make come up, and new ones take their place among them. Who
   * decides on a refund just now comes back to the refunds.
   */
  function showNews(): void {
    const isReviewing = reviews.pages.store.getState().length > 0;
    if (isReviewing || getState().segment === 'waitMake') {
      reload();
    } else {
      select('waitMake');
      setState(({ turns }) => ({ turns: turns + 1 }));
    }
  }

  function select(segment: PendingSegment): void {
    if (segment === getState().segment) return;
    setState({ segment });
    reload();
  }

  /** Brings the list in sight up to date, in its place. */
  function reload(): void {
    void (getState().segment === 'refund' ? refunds : toMake).reload();
  }
}
