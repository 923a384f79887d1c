import { orderStatusList } from '../../api/orders/orders';
import { createLoad } from '../../records/load';
import { ALL_OF_TODAY, type OrderQueryFilter, orderQueryRequest } from './orderQueryFilter';
import { createOrderSearch } from './orderSearch';

export type OrderQuery = ReturnType<typeof createOrderQuery>;

/** Finds orders by number, phone, day, type and status. It outlives its pages: the last query is kept. */
export function createOrderQuery() {
  const results = createOrderSearch();
  let last = ALL_OF_TODAY;

  return {
    results,
    /** The statuses that the service knows. */
    statuses: createLoad(orderStatusList),
    /** What the form begins with: the last query, but on today. */
    begin: (): OrderQueryFilter => ({ ...last, orderDate: '' }),
    find(filter: OrderQueryFilter): void {
      last = filter;
      void results.search(orderQueryRequest(filter));
    },
  };
}
