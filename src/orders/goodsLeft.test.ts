import { hasGoodsLeft } from '../../simulator/orders/moneyBack';
import { isOpen } from '../../simulator/orders/order';
import { logInAs, useSimulator } from '../../test/simulator';
import { orderList } from '../api/orders/orders';
import {
  buildRefundGoodsConfirmPayload,
  confirmRefund,
  refundDetailInfo,
} from '../api/orders/refunds';
import { withGoodsLeft } from './goodsLeft';
import { orderListItemToOrderItem } from './orderItem';
import { goodsNotToMake, isOrderRefundTerminal } from './orderRefund';

const simulator = useSimulator();

test.each(['13800138000', '13800138001', '13800138002'])(
  'of the refunds that %s agrees to, the kitchen makes what was not given back, and nothing else',
  async (mobile) => {
    await logInAs(mobile);
    const shopId = simulator.world.accountOf(mobile)?.shopIds[0];
    const asked = simulator
      .orderBook(shopId)
      .orders.filter((order) => order.complaint?.state === 'waiting' && isOpen(order));
    expect(asked).not.toEqual([]);
    for (const order of asked) {
      const { data: detail } = await refundDetailInfo(order.id);
      await confirmRefund({
        orderId: order.id,
        complaintId: order.complaint?.id ?? 0,
        replyContent: '',
        handleType: '1',
        refundGoods: (detail?.refundGoodsList ?? []).map(buildRefundGoodsConfirmPayload),
      });
      const listed = await withGoodsLeft(orderList({ order_id: order.id }));
      const [item] = (listed.data ?? []).map(orderListItemToOrderItem);
      if (!item) throw new Error('The order is gone.');
      const isToMake = hasGoodsLeft(order);
      expect([order.id, isOrderRefundTerminal(item)]).toEqual([order.id, !isToMake]);
      expect(goodsNotToMake(item)).toBe(isToMake ? order.complaint?.repaid?.goods : undefined);
    }
  },
);
