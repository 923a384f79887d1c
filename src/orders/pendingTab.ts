import { createStore } from 'zustand/vanilla';
import { createRest } from '../records/atWork';
import { orderHandled, orderScopeChanged, refundTold } from '../session/appEvents';
import { listenToNewDay } from '../ui/calendar/useToday';
import { together } from '../util/together';
import { USUAL_LAG_MS } from './knownOrders';
import type { OrderItem } from './orderItem';
import { createOrderNews } from './orderNews';
import { createRefundRequests } from './refund/refundRequests';
import { createRefundReviews } from './refund/refundReviews';
import { createToMakeOrders } from './toMakeOrders';

type PendingSegment = 'refund' | 'waitMake';

interface PendingTabState {
  segment: PendingSegment;
  /** New orders came while somebody is at work on the refunds. */
  isBehind?: boolean;
  /** Goes up when the other segment, or the list below a refund, has come up by itself. */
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
  const reviews = createRefundReviews(refunds, countTurn);
  const news = createOrderNews(showNews, lookAgain);
  const rest = createRest();
  /** On another tab: whoever comes from there wants to see the refund. */
  let isRefundTold = false;
  let refundToldAt = 0;

  return {
    store,
    refunds,
    toMake,
    reviews,
    start,
    select,
    setSeen: news.setSeen,
    comeBack,
    showGoods: (goodsOf: OrderItem) => setState({ goodsOf }),
    closeGoods: () => setState({ goodsOf: undefined }),
  };

  /** Begins to load and to listen. The returned function stops both. */
  function start(): () => void {
    void reload();
    return together(
      news.listen(),
      rest.stop,
      orderScopeChanged.listen(() => select('waitMake')),
      // Whoever has come back to the refunds meanwhile stays with them.
      orderHandled.listen(() => news.isSeen() || select('waitMake')),
      refundTold.listen(() => {
        isRefundTold = !news.isSeen();
        refundToldAt = Date.now();
        // The list of refunds may know of it some seconds later.
        news.keepLooking();
      }),
      listenToNewDay(reload),
    );
  }

  /** The merchant comes back to the tab or to the phone, or the line is back. */
  function comeBack(): void {
    if (isRefundTold) select('refund');
    if (!news.catchUp()) void reload();
    else if (!isRefundTold) turn();
    isRefundTold = false;
  }

  /**
   * Orders came or changed: the meals to make come up, once nobody is at work here. Who reads a refund request
   * touches nothing either, so while one waits in sight the news is only told.
   */
  async function showNews(): Promise<void> {
    const loaded = reload();
    if (getState().segment === 'waitMake') return;
    setState({ isBehind: true });
    await loaded;
    rest.wait(() => {
      const isRefundDue = Date.now() - refundToldAt < USUAL_LAG_MS;
      if (refunds.store.getState().items.length === 0 && !isRefundDue) turn();
    });
  }

  /** A refund that was told may never come, as when a colleague has decided it: then the meals come up after all. */
  function lookAgain(): void {
    void (getState().isBehind ? showNews() : reload());
  }

  /** The meals to make come up by themselves. Who decides on a refund just now comes back to the refunds. */
  function turn(): void {
    if (getState().segment === 'waitMake' || reviews.pages.store.getState().length > 0) return;
    select('waitMake');
    countTurn();
  }

  function countTurn(): void {
    setState(({ turns }) => ({ turns: turns + 1 }));
  }

  function select(segment: PendingSegment): void {
    if (segment === getState().segment) return;
    rest.stop();
    setState({ segment, isBehind: false });
    void reload();
  }

  /** Brings the list in sight up to date, in its place. */
  function reload(): Promise<void> {
    return (getState().segment === 'refund' ? refunds : toMake).reload();
  }
}
