import { type OrderItem, tickOrderListOvertime } from './orderItem';

/** What a list of orders shows, as its store keeps it. */
export interface OrderListState {
  items: OrderItem[];
  hasMore: boolean;
  /** Why the last load failed. */
  errorTitle?: string;
  /** What is on its way: the list anew, or more of it. */
  loading?: 'reset' | 'more';
  /** The orders shown answer an earlier question; those of the new one are on their way. */
  isOutdated?: boolean;
}

/** A store that keeps a list of orders, beside whatever else its screen needs. */
export interface OrderListStore {
  getState(): { items: readonly OrderItem[] };
  setState(change: { items: OrderItem[] }): void;
}

/**
 * The order lists of one screen. One order can stand in several of them: a change reaches it
 * wherever it stands, and one clock serves all overdue meals.
 */
export interface OrderLists {
  /** Takes a list in; the answer lets it go again. */
  join(list: OrderListStore): () => void;
  update(orderId: string, update: (order: OrderItem) => OrderItem): void;
  /** Counts one second on. Lists without an overdue meal stay untouched. */
  tick(): void;
}

export function createOrderLists(): OrderLists {
  const lists = new Set<OrderListStore>();

  function changeLists(
    concerned: (order: OrderItem) => boolean,
    change: (items: readonly OrderItem[]) => OrderItem[],
  ) {
    for (const list of lists) {
      const { items } = list.getState();
      if (items.some(concerned)) list.setState({ items: change(items) });
    }
  }

  return {
    join(list) {
      lists.add(list);
      return () => lists.delete(list);
    },
    update(orderId, update) {
      changeLists(
        (order) => order.id === orderId,
        (items) => items.map((order) => (order.id === orderId ? update(order) : order)),
      );
    },
    tick() {
      changeLists((order) => order.overtimeElapsedSec !== undefined, tickOrderListOvertime);
    },
  };
}
