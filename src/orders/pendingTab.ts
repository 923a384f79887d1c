import { createStore } from 'zustand/vanilla';
import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_CHANGE_MEAL_STATUS,
  EVT_LATEST_TWO_DAYS_REFRESH,
  EVT_ORDER_LIST_DATE_SCOPE_CHANGED,
} from '../session/appEvents';
import { listenToNewDay } from '../ui/useToday';
import { createOrderActions } from './orderActions';
import type { OrderItem } from './orderItem';
import { createOrderLists } from './orderLists';
import { createRefundRequests } from './refund/refundRequests';
import { createRefundReview } from './refund/refundReview';
import { createToMakeOrders } from './toMakeOrders';

export type PendingSegment = 'refund' | 'waitMake';

export interface PendingTabState {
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
  const review = createRefundReview((request) => {
    refunds.remove(request);
    void refunds.loadRefundRequests();
  });

  return {
    store,
    refunds,
    toMake,
    actions: createOrderActions(toMake.remove),
    review,
    start,
    select,
    reload: loadSegment,
    showGoods: (goodsOf: OrderItem) => setState({ goodsOf }),
    closeGoods: () => setState({ goodsOf: undefined }),
  };

  /** Begins to load and to listen; the answer ends both. */
  function start(): () => void {
    const showToMake = () => select('waitMake');
    const listeners = [
      addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, startOver),
      addSafeDeviceListener(EVT_LATEST_TWO_DAYS_REFRESH, showToMake),
      addSafeDeviceListener(EVT_ORDER_LIST_DATE_SCOPE_CHANGED, showToMake),
      addSafeDeviceListener(EVT_CHANGE_MEAL_STATUS, (orderId) => {
        if (typeof orderId === 'string') toMake.remove(orderId);
      }),
    ];
    const lists = createOrderLists();
    lists.join(toMake.list);
    const clock = setInterval(lists.tick, 1000);
    const stopFollowingDays = listenToNewDay(loadSegment);
    loadSegment();
    return () => {
      for (const listener of listeners) listener.remove();
      clearInterval(clock);
      stopFollowingDays();
    };
  }

  function select(segment: PendingSegment): void {
    if (segment === getState().segment) return;
    setState({ segment });
    loadSegment();
  }

  function loadSegment(): void {
    if (getState().segment === 'refund') void refunds.loadRefundRequests();
    else void toMake.loadToMakeOrders();
  }

  function startOver(): void {
    setState({ goodsOf: undefined });
    review.close();
    refunds.clear();
    toMake.clear();
    loadSegment();
  }
}
