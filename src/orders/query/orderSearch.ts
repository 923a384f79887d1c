import { type OrderListFilter, orderList } from '../../api/orders/orders';
import { readPages } from '../../records/readPages';
import { createRowsFrom } from '../../records/rows';
import { withGoodsLeft } from '../goodsLeft';
import { FOLLOWS_ORDERS } from '../knownOrders';
import { orderKey, orderListItemToOrderItem } from '../orderItem';

/** The orders that the service finds for a filter, page by page. */
export function createOrderSearch() {
  let filter: OrderListFilter = {};
  const rows = createRowsFrom({
    startOver: () =>
      readPages({
        fetch: (page, first) =>
          withGoodsLeft(
            orderList({ ...filter, ...page, firstPageFirstOrderPaidTime: first?.statusPaidTime }),
          ),
        toRow: orderListItemToOrderItem,
        keyOf: orderKey,
        pageSize: 10,
      }),
    ...FOLLOWS_ORDERS,
    failed: '订单列表加载失败',
  });

  return {
    ...rows,

    /** Shows the orders of another filter. Those shown stay, dimmed, until the answer comes. */
    search(next: OrderListFilter): Promise<void> {
      const isOther = JSON.stringify(next) !== JSON.stringify(filter);
      filter = next;
      return isOther ? rows.ask({ keepsRows: true }) : rows.loadFromTop();
    },
  };
}
