import type { StoreApi } from 'zustand/vanilla';
import type { OrderListFilter, OrderListItem } from '../api/orders';
import type { PageResult } from '../api/outcome';
import { failure } from '../net/answer';
import { takeShopTicket } from '../session/appEvents';
import { toNumber } from '../util/numbers';
import {
  appendOrderItemsUniqueById,
  dedupeOrderItemsById,
  type OrderItem,
  orderListItemToOrderItem,
} from './orderItem';
import type { OrderListState } from './orderLists';
import {
  contiguousOrderPrefix,
  orderPageSkipsMarks,
  placeByPayment,
  unknownPlace,
} from './orderSequence';
import { createOrderWalk, type OrderWalk } from './orderWalk';

const PAGE_SIZE = 10;
const MAX_SLIDES = 6;

/** Which orders a list shows. Days are "yyyyMMdd", two at most: they are listed one by one. */
export interface OrderListScope {
  startDate: string;
  endDate: string;
  is_pick_up?: number;
  status?: string;
  /** Only the refund list has it. */
  isNeedHandle?: string;
}

interface OrderPagingOptions {
  list: StoreApi<OrderListState>;
  /** The scope as it is now: an answer to an older one is dropped. */
  readScope(): OrderListScope;
  fetchPage(filter: OrderListFilter): Promise<PageResult<OrderListItem>>;
}

interface Page {
  failure?: string;
  items: OrderItem[];
  rawCount: number;
  isFull: boolean;
  /** How many orders the service has from the cursor on. */
  total?: number;
}

/** One load under way, once its first page came. */
interface Load {
  scope: OrderListScope;
  requestPage: PageRequest;
  walk: OrderWalk;
  /** The page read last. */
  page: Page;
  /** Orders that come next and aren't shown yet. */
  pending: OrderItem[];
  /** Orders that seem to come later: before them some may be missing. */
  beyondGap: OrderItem[];
}

type PageRequest = (day: string, pageNo: number, cursor?: string) => Promise<Page | undefined>;

/** How a load ended: applied, or dropped. A step that didn't end it answers nothing. */
type Ending = boolean | undefined;

/**
 * Loads a list of orders page by page, the latest day first. The pages move while one reads them:
 * new orders push them on, finished ones draw them back. So an order counts by its place after the
 * last one shown, not by its page. And where orders seem to be missing, or a page ends early, the
 * list is asked again from the last order shown on (a "slide") before the day counts as over.
 */
export function createOrderPaging({ list, readScope, fetchPage }: OrderPagingOptions) {
  let shownWalk: OrderWalk | undefined;
  let inFlight: Promise<boolean> | undefined;
  let waiting: { reset: boolean; result: Promise<boolean> } | undefined;

  return { loadOrderListPage };

  /**
   * Loads the list anew, or more of it; answers whether that was applied. One load runs at a time.
   * What is asked for meanwhile becomes one load after it, and starting over wins.
   */
  function loadOrderListPage(reset: boolean): Promise<boolean> {
    if (!inFlight) return run(reset);
    waiting ??= { reset, result: inFlight.then(runWaiting) };
    waiting.reset ||= reset;
    if (reset) list.setState({ loading: 'reset' });
    return waiting.result;
  }

  function run(reset: boolean): Promise<boolean> {
    list.setState({ loading: reset ? 'reset' : 'more' });
    inFlight = load(reset).finally(() => {
      if (waiting) return;
      inFlight = undefined;
      list.setState({ loading: undefined });
    });
    return inFlight;
  }

  function runWaiting(): Promise<boolean> {
    const reset = waiting?.reset ?? false;
    waiting = undefined;
    return run(reset);
  }

  async function load(reset: boolean): Promise<boolean> {
    const scope = readScope();
    const requestPage = pageRequester(scope);
    const walk = reset || !shownWalk ? startWalk(scope) : shownWalk;

    const page = await requestPage(walk.day, walk.nextPage, walk.pageCursor);
    if (!page) return false;
    if (page.failure) return fail(page.failure);
    shownWalk = walk;
    list.setState({ errorTitle: undefined, hasMore: true });
    if (walk.nextPage === 1) walk.pinTo(page);

    const { kept, beyondGap } = nextOrders(walk, page);
    const hasGap = beyondGap.length > 0;
    const isWhole = !hasGap && kept.length > 0 && page.isFull;
    if (hasGap || isWhole) walk.write(kept);
    if (isWhole) return continueWith(walk, walk.nextPage + 1);

    const pending = hasGap ? [] : kept;
    const running: Load = { scope, requestPage, walk, page, pending, beyondGap };
    return (
      (!hasGap && page.rawCount > 0 ? await lookAhead(running) : undefined) ??
      (await slide(running)) ??
      (await moveToDayBefore(running))
    );
  }

  /** Refunds are listed in a sequence of their own, whatever the times of the orders. */
  function startWalk({ endDate, isNeedHandle }: OrderListScope): OrderWalk {
    return createOrderWalk(list, endDate, isNeedHandle ? unknownPlace : placeByPayment);
  }

  /** The orders of a page that surely come next, and those before which some may be missing. */
  function nextOrders(walk: OrderWalk, { items, total }: Page) {
    const found = items.filter(walk.follows);
    return walk.hasShrunkTo(total)
      ? { kept: [], beyondGap: found }
      : contiguousOrderPrefix(walk.tail, found, walk.placeOf);
  }

  /** A page that ended early may still have a next one. */
  async function lookAhead({ requestPage, walk, pending }: Load): Promise<Ending> {
    const page = await requestPage(walk.day, walk.nextPage + 1, walk.pageCursor);
    if (!page) return false;
    const found = page.items.filter(walk.follows);
    const [next] = found;
    const last = pending.at(-1);
    const reached = last ? walk.placeOf(last) : walk.tail;
    if (!next || walk.hasShrunkTo(page.total) || orderPageSkipsMarks(reached, walk.placeOf(next))) {
      return undefined;
    }
    walk.write(appendOrderItemsUniqueById(pending, found));
    return continueWith(walk, walk.nextPage + 2);
  }

  async function slide(running: Load): Promise<Ending> {
    const { requestPage, walk } = running;
    for (let slides = 0; slides < MAX_SLIDES; slides += 1) {
      const { sortKey, cursor } = walk.tail;
      if (!sortKey || !cursor || cursor === walk.lastSlide) break;
      const page = await requestPage(walk.day, 1, cursor);
      if (!page) return false;
      // While the day may hold more, going on to the day before would hide it.
      if (page.failure) return mayHoldMore(running) ? fail(page.failure) : undefined;
      walk.lastSlide = cursor;
      const found = page.items.filter(walk.follows);
      if (found.length === 0) break;
      walk.pinTo(page);
      // Asked from the last order on, the next one is the next one, whatever its number.
      walk.write(appendOrderItemsUniqueById(running.pending, found));
      if (page.isFull) return continueWith(walk, 2);
      Object.assign(running, { page, pending: [], beyondGap: [] });
    }
    return closeGap(running);
  }

  function mayHoldMore({ walk, page, beyondGap }: Load): boolean {
    return page.isFull || beyondGap.length > 0 || walk.hasShrunkTo(page.total);
  }

  /** Nothing was missing: the orders beyond the gap are the next ones. */
  function closeGap({ walk, page, beyondGap }: Load): Ending {
    if (beyondGap.length === 0) return undefined;
    walk.write(beyondGap);
    return page.isFull ? continueWith(walk, walk.nextPage + 1) : undefined;
  }

  async function moveToDayBefore({ scope, requestPage, walk, pending }: Load): Promise<boolean> {
    if (walk.day === scope.startDate) {
      walk.write(pending);
      return continueWith(walk, walk.nextPage, false);
    }
    const page = await requestPage(scope.startDate, 1);
    if (!page) return false;
    walk.write(pending);
    walk.moveTo(scope.startDate);
    if (page.failure) return fail(page.failure);
    walk.pinTo(page);
    const found = page.items.filter(walk.isNew);
    walk.write(found);
    const hasMore = page.isFull && found.length > 0;
    return continueWith(walk, hasMore ? 2 : 1, hasMore);
  }

  function continueWith(walk: OrderWalk, nextPage: number, hasMore = true): true {
    walk.nextPage = nextPage;
    list.setState({ hasMore });
    return true;
  }

  /** The orders shown stay, and so does the promise of more. An empty list has none to give. */
  function fail(errorTitle: string): true {
    const { items, hasMore } = list.getState();
    list.setState({ errorTitle, hasMore: hasMore && items.length > 0 });
    return true;
  }

  /** Asks for pages of one scope. An answer that nobody waits for any more is nothing. */
  function pageRequester(scope: OrderListScope): PageRequest {
    const isSameShop = takeShopTicket();
    return async (day, pageNo, cursor) => {
      const page = await fetchPage({
        ...scope,
        startDate: day,
        endDate: day,
        pageNo,
        pageSize: PAGE_SIZE,
        ...(cursor && { firstPageFirstOrderPaidTime: cursor }),
      }).then(readPage, failedPage);
      const isWanted = isSameShop() && keyOf(readScope()) === keyOf(scope) && !waiting?.reset;
      return isWanted ? page : undefined;
    };
  }
}

function keyOf({ startDate, endDate, is_pick_up, status }: OrderListScope): string {
  return [startDate, endDate, is_pick_up, status].join('|');
}

function readPage(answer: PageResult<OrderListItem>): Page {
  const rows = answer.success ? answer.data : [];
  return {
    failure: answer.success ? undefined : answer.message.trim() || '网络异常，订单列表加载失败',
    items: dedupeOrderItemsById(rows.map(orderListItemToOrderItem)),
    rawCount: rows.length,
    isFull: rows.length >= PAGE_SIZE,
    total: answer.success ? toNumber(answer.total) : undefined,
  };
}

function failedPage(error: unknown): Page {
  return readPage(failure(error instanceof Error ? error.message : ''));
}
