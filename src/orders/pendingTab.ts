import { createStore } from 'zustand/vanilla';
import { mealChanged, orderScopeChanged, ordersChanged } from '../session/appEvents';
import { listenToNewDay } from '../ui/calendar/useToday';
import { together } from '../util/together';
import { createOrderActions } from './orderActions';
import type { OrderItem } from './orderItem';
import { createRefundRequests } from './refund/refundRequests';
import { createRefundReviews } from './refund/refundReviews';
import { createToMakeOrders } from './toMakeOrders';

type PendingSegment = 'refund' | 'waitMake';

interface PendingTabState {
  segment: PendingSegment;
  /** The order whose goods are shown. */
  goodsOf?: OrderItem;
}

/** The pending tab without its looks: today's work that waits for the merchant. */
export type PendingTab = ReturnType<typeof createPendingTab>;

export function createPendingTab() {
  const store = createStore<PendingTabState>(() => ({ segment: 'refund' }));
  const { getState, setState } = store;
  const refunds = createRefundRequests();
  const toMake = createToMakeOrders();
  const reviews = createRefundReviews(refunds);

  return {
    store,
    refunds,
    toMake,
    actions: createOrderActions(toMake.remove, toMake.reload),
    reviews,
    start,
    select,
    reload,
    showGoods: (goodsOf: OrderItem) => setState({ goodsOf }),
    closeGoods: () => setState({ goodsOf: undefined }),
  };

  /** Begins to load and to listen. The returned function stops both. */
  function start(): () => void {
    reload();
    return together(
      ordersChanged.listen(showNews),
      orderScopeChanged.listen(() => select('waitMake')),
      mealChanged.listen(toMake.remove),
      listenToNewDay(startOver),
    );
  }

  /**
   * Orders came or changed: the meals to make come up, and new ones take their place among them. Who
   * decides on a refund just now comes back to the refunds.
   */
  function showNews(): void {
    const isReviewing = reviews.pages.store.getState().length > 0;
    if (isReviewing || getState().segment === 'waitMake') reload();
    else select('waitMake');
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

  /** The refunds of the day before are no longer the merchant's to decide. Its meals still wait. */
  function startOver(): void {
    refunds.clear();
    reload();
  }
}
