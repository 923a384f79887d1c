import type { OrderItem } from './orderItem';
import { canFollow, type Position, type PositionOf, positionAfter } from './orderSequence';

/** One walk through the orders of a list, the newest first, and where it has come to. */
export function createOrderWalk(firstDay: string, positionOf: PositionOf) {
  const seenIds = new Set<string>();
  let written: OrderItem[] = [];

  const walk = {
    ...startOfDay(firstDay),
    positionOf,

    isNew(item: OrderItem): boolean {
      return item.id !== '' && !seenIds.has(item.id);
    },

    /** Whether an order belongs after the last one written. */
    follows(item: OrderItem): boolean {
      return walk.isNew(item) && canFollow(walk.tail, walk.day, positionOf(item));
    },

    /** Holds the pages after a first one to the list as it was then. */
    pinTo({ items, total }: { items: OrderItem[]; total?: number }): void {
      walk.pageCursor = items[0] && positionOf(items[0]).cursor;
      walk.total = total;
    },

    /** Whether orders have left the list since then: those behind them moved up. */
    hasShrunkTo(total?: number): boolean {
      return total !== undefined && walk.total !== undefined && total < walk.total;
    },

    /** The next orders of the list, each once. */
    write(orders: OrderItem[]): void {
      for (const order of orders) {
        if (walk.isNew(order)) written.push(order);
        seenIds.add(order.id);
      }
      const last = orders.at(-1);
      if (last) walk.tail = positionAfter(walk.tail, positionOf(last));
    },

    /** Hands over what was written since it was last asked for. */
    takeWritten(): OrderItem[] {
      const orders = written;
      written = [];
      return orders;
    },

    moveTo(day: string): void {
      Object.assign(walk, startOfDay(day));
    },
  };
  return walk;
}

interface DayProgress {
  /** The day being listed, "yyyyMMdd". */
  day: string;
  nextPage: number;
  /** Time of the first order of page 1: keeps later pages in place when new orders arrive. */
  pageCursor?: string;
  /** How many orders the service had from there on. */
  total?: number;
  /** The position of the last order written. */
  tail: Position;
  /** The order from which the list was last asked anew. */
  lastSlide?: string;
}

function startOfDay(day: string): DayProgress {
  return {
    day,
    nextPage: 1,
    pageCursor: undefined,
    total: undefined,
    tail: {},
    lastSlide: undefined,
  };
}
