import type { OrderListFilter, OrderListItem } from '../api/orders/orders';
import type { PageResult } from '../api/outcome';
import type { ApiFailure } from '../net/answer';
import type { RowReader, RowsPart } from '../records/readPages';
import { toNumber } from '../util/numbers';
import { type OrderItem, orderListItemToOrderItem } from './orderItem';
import {
  contiguousOrderPrefix,
  orderPageSkipsMarks,
  positionByPayment,
  unknownPosition,
} from './orderSequence';
import { createOrderWalk } from './orderWalk';

export const ORDER_PAGE_SIZE = 10;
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
  scope: OrderListScope;
  fetchPage: (filter: OrderListFilter) => Promise<PageResult<OrderListItem>>;
  /** A list that is read again after one has scrolled far down comes in larger pages. */
  pageSize?: number;
}

interface Page {
  failure?: ApiFailure;
  items: OrderItem[];
  rawCount: number;
  isFull: boolean;
  /** How many orders the service has from the cursor on. */
  total?: number;
}

/** One load under way, once its first page came. */
interface Reading {
  requestPage: PageRequest;
  /** The page read last. */
  page: Page;
  /** Orders that come next and aren't written yet. */
  pending: OrderItem[];
  /** Orders that seem to come later: before them some may be missing. */
  beyondGap: OrderItem[];
}

/** Returns nothing when the page is no longer wanted: then the load ends there. */
type PageRequest = (day: string, pageNo: number, cursor?: string) => Promise<Page | undefined>;

/** How a load ended: applied, or dropped. A step that didn't end it answers nothing. */
type Ending = boolean | undefined;

/**
 * Reads a list of orders page by page, the latest day first. The pages move while one reads them:
 * new orders push them on, finished ones draw them back. So an order counts by its position after the
 * last one read, not by its page. And where orders seem to be missing, or a page ends early, the
 * list is asked again from the last order on (a "slide") before the day counts as over.
 */
export function createOrderPaging({
  scope,
  fetchPage,
  pageSize = ORDER_PAGE_SIZE,
}: OrderPagingOptions): RowReader<OrderItem> {
  // Refunds are listed in a sequence of their own, whatever the times of the orders.
  const walk = createOrderWalk(
    scope.endDate,
    scope.isNeedHandle ? unknownPosition : positionByPayment,
  );
  let hasMore = true;
  let failure: ApiFailure | undefined;

  return { next };

  async function next(isWanted: () => boolean): Promise<RowsPart<OrderItem>> {
    failure = undefined;
    const isApplied = await load(pageRequester(isWanted));
    return { rows: isApplied ? walk.takeWritten() : [], hasMore, failure };
  }

  async function load(requestPage: PageRequest): Promise<boolean> {
    const page = await requestPage(walk.day, walk.nextPage, walk.pageCursor);
    if (!page) return false;
    if (page.failure) return fail(page.failure);
    if (walk.nextPage === 1) walk.pinTo(page);

    const { kept, beyondGap } = nextOrders(page);
    const hasGap = beyondGap.length > 0;
    const isWhole = !hasGap && kept.length > 0 && page.isFull;
    if (hasGap || isWhole) walk.write(kept);
    if (isWhole) return continueWith(walk.nextPage + 1);

    const running: Reading = { requestPage, page, pending: hasGap ? [] : kept, beyondGap };
    return (
      (!hasGap && page.rawCount > 0 ? await lookAhead(running) : undefined) ??
      (await slide(running)) ??
      (await moveToDayBefore(running))
    );
  }

  /** The orders of a page that surely come next, and those before which some may be missing. */
  function nextOrders({ items, total }: Page) {
    const found = items.filter(walk.follows);
    return walk.hasShrunkTo(total)
      ? { kept: [], beyondGap: found }
      : contiguousOrderPrefix(walk.tail, found, walk.positionOf);
  }

  /** Looks whether a page that ended early has a next one: orders left the list while it was read. */
  async function lookAhead({ requestPage, pending }: Reading): Promise<Ending> {
    const page = await requestPage(walk.day, walk.nextPage + 1, walk.pageCursor);
    if (!page) return false;
    const found = page.items.filter(walk.follows);
    const [next] = found;
    const last = pending.at(-1);
    const reached = last ? walk.positionOf(last) : walk.tail;
    if (
      !next ||
      walk.hasShrunkTo(page.total) ||
      orderPageSkipsMarks(reached, walk.positionOf(next))
    ) {
      return undefined;
    }
    walk.write([...pending, ...found]);
    return continueWith(walk.nextPage + 2);
  }

  async function slide(running: Reading): Promise<Ending> {
    for (let slides = 0; slides < MAX_SLIDES; slides += 1) {
      const { sortKey, cursor } = walk.tail;
      if (!sortKey || !cursor || cursor === walk.lastSlide) break;
      const page = await running.requestPage(walk.day, 1, cursor);
      if (!page) return false;
      // While the day may hold more, going on to the day before would hide it.
      if (page.failure) return mayHoldMore(running) ? fail(page.failure) : undefined;
      walk.lastSlide = cursor;
      const found = page.items.filter(walk.follows);
      if (found.length === 0) break;
      walk.pinTo(page);
      // Asked from the last order on, the next one is the next one, whatever its number.
      walk.write([...running.pending, ...found]);
      if (page.isFull) return continueWith(2);
      Object.assign(running, { page, pending: [], beyondGap: [] });
    }
    return closeGap(running);
  }

  function mayHoldMore({ page, beyondGap }: Reading): boolean {
    return page.isFull || beyondGap.length > 0 || walk.hasShrunkTo(page.total);
  }

  /** Called when no order was missing after all: goes on with those beyond the gap. */
  function closeGap({ page, beyondGap }: Reading): Ending {
    if (beyondGap.length === 0) return undefined;
    walk.write(beyondGap);
    return page.isFull ? continueWith(walk.nextPage + 1) : undefined;
  }

  async function moveToDayBefore({ requestPage, pending }: Reading): Promise<boolean> {
    if (walk.day === scope.startDate) {
      walk.write(pending);
      return continueWith(walk.nextPage, false);
    }
    const page = await requestPage(scope.startDate, 1);
    if (!page) return false;
    walk.write(pending);
    walk.moveTo(scope.startDate);
    if (page.failure) return fail(page.failure);
    walk.pinTo(page);
    const found = page.items.filter(walk.isNew);
    walk.write(found);
    const goesOn = page.isFull && found.length > 0;
    return continueWith(goesOn ? 2 : 1, goesOn);
  }

  function continueWith(nextPage: number, goesOn = true): true {
    walk.nextPage = nextPage;
    hasMore = goesOn;
    return true;
  }

  /** Ends the load. What was read stays, and the merchant can load on from there. */
  function fail(reason: ApiFailure): true {
    failure = reason;
    return true;
  }

  function pageRequester(isWanted: () => boolean): PageRequest {
    return async (day, pageNo, cursor) => {
      const answer = await fetchPage({
        ...scope,
        startDate: day,
        endDate: day,
        pageNo,
        pageSize,
        ...(cursor && { firstPageFirstOrderPaidTime: cursor }),
      });
      return isWanted() ? readPage(answer) : undefined;
    };
  }

  function readPage(answer: PageResult<OrderListItem>): Page {
    const rows = answer.success ? answer.data : [];
    return {
      failure: answer.success ? undefined : answer,
      items: rows.map(orderListItemToOrderItem),
      rawCount: rows.length,
      isFull: rows.length >= pageSize,
      total: answer.success ? toNumber(answer.total) : undefined,
    };
  }
}
