import type { Rows } from '../records/rows';
import { type OrderItem, orderKey } from './orderItem';

type OrderRows = Pick<Rows<OrderItem>, 'store' | 'change' | 'reload'>;

/**
 * The order lists of one screen. One order can stand in several of them: what happens to it reaches
 * it wherever it stands.
 */
interface OrderLists {
  /** Takes a list in. The returned function takes it out again. */
  join: (list: OrderRows) => () => void;
  update: (orderId: string, update: (order: OrderItem) => OrderItem) => void;
  /** Brings the lists that show an order up to date, quietly. */
  lookUpAgain: (orderId: string) => void;
}

export function createOrderLists(): OrderLists {
  const lists = new Set<OrderRows>();
  return {
    join(list) {
      lists.add(list);
      return () => lists.delete(list);
    },
    update(orderId, update) {
      for (const list of lists) list.change(orderId, update);
    },
    lookUpAgain(orderId) {
      for (const list of lists) {
        const isListed = list.store.getState().items.some((order) => orderKey(order) === orderId);
        if (isListed) void list.reload();
      }
    },
  };
}
