import { type OrderListFilter, orderList } from '../../api/orders/orders';
import { readPages } from '../../records/readPages';
import { createRowsFrom } from '../../records/rows';
import { digitsOnly } from '../../util/text';
import { withGoodsLeft } from '../goodsLeft';
import { FOLLOWS_ORDERS } from '../knownOrders';
import { orderKey, orderListItemToOrderItem } from '../orderItem';

/** The orders that the service finds for a filter, page by page. */
export function createOrderSearch() {
  let filter: OrderListFilter = {};
  let shortNum: string | undefined;
  const rows = createRowsFrom({
    startOver: () =>
      readPages({
        fetch: (page, first) =>
          withGoodsLeft(
            orderList({ ...filter, ...page, firstPageFirstOrderPaidTime: first?.statusPaidTime }),
          ),
        toRow: orderListItemToOrderItem,
        keyOf: orderKey,
        // One order among those of a whole day is found sooner in larger pages.
        pageSize: shortNum ? 50 : 10,
      }),
    ...FOLLOWS_ORDERS,
    // On some tickets a letter stands before the number: "A12".
    belongs: ({ markCode }) => !shortNum || Number(digitsOnly(markCode)) === Number(shortNum),
    failed: '订单列表加载失败',
  });

  return {
    ...rows,

    /**
     * Shows the orders of another filter, all of them or those with one number on the ticket, for which
     * the service has no filter. Those shown stay, dimmed, until the answer comes.
     */
    search(next: OrderListFilter, ticket?: string): Promise<void> {
      const isOther = JSON.stringify([next, ticket]) !== JSON.stringify([filter, shortNum]);
      filter = next;
      shortNum = ticket;
      return isOther ? rows.ask({ keepsRows: true }) : rows.loadFromTop();
    },
  };
}
