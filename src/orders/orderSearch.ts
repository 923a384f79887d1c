import { type OrderListFilter, orderList } from '../api/orders/orders';
import { createRows } from '../records/rows';
import { orderKey, orderListItemToOrderItem, orderVersion } from './orderItem';

/** The orders that the service finds for a filter, page by page. */
export type OrderSearch = ReturnType<typeof createOrderSearch>;

export function createOrderSearch(pageSize = 10) {
  let filter: OrderListFilter = {};
  const rows = createRows({
    fetch: (page, first) =>
      orderList({ ...filter, ...page, firstPageFirstOrderPaidTime: first?.statusPaidTime }),
    toRow: orderListItemToOrderItem,
    keyOf: orderKey,
    versionOf: orderVersion,
    pageSize,
    failed: '订单列表加载失败',
  });

  return {
    ...rows,

    /** Shows the orders of another filter. Those shown stay, dimmed, until the answer comes. */
    search(next: OrderListFilter): Promise<void> {
      const isOther = JSON.stringify(next) !== JSON.stringify(filter);
      filter = next;
      return isOther ? rows.ask({ keepsRows: true }) : rows.refresh();
    },
  };
}
