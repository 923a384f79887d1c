import { type OrderListFilter, orderList } from '../api/orders';
import { createOrderPages } from './orderPages';

/** The orders that the service finds for a filter, page by page. */
export type OrderSearch = ReturnType<typeof createOrderSearch>;

export function createOrderSearch(pageSize = 10) {
  let filter: OrderListFilter = {};
  const pages = createOrderPages({
    pageSize,
    fetchPage: (page, firstPageFirstOrderPaidTime) =>
      orderList({ ...filter, ...page, firstPageFirstOrderPaidTime }),
  });

  return {
    ...pages,

    /** Shows the orders of another filter. Those shown stay until the answer comes. */
    search(next: OrderListFilter): Promise<void> {
      const isOther = JSON.stringify(next) !== JSON.stringify(filter);
      filter = next;
      if (isOther) pages.list.setState(({ items }) => ({ isOutdated: items.length > 0 }));
      return pages.refresh();
    },
  };
}
