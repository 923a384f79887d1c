import type { ShopCall } from '../core/call';
import { dayFrom } from '../core/dayFrom';
import { pageOf } from '../core/pageOf';
import { service } from '../core/service';
import { dayOf } from '../core/stamp';
import { groupedYuan, yuan } from '../core/yuan';
import { type Order, unitPrice } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { costPrice } from '../orders/orderMoney';
import { type Sums, sumUp, sumUpDays } from '../settlement/ledger';

const { get } = service('order_oc');

export const statisticsOperations = [
  get('/food/supplier/lastSevenDay/sales', ({ world, now, account, shop, field }) => {
    const shopIds = field('isStoreSummary') === '1' ? account.shopIds : [shop.id];
    return Array.from({ length: 7 }, (_, back) => {
      const day = dayOf(dayFrom(now, -back));
      const orders = shopIds.flatMap((id) => orderBookOf(world.at(id)).paidBetween(day, day));
      return { date: day, ...salesDay(sumUp(orders)) };
    });
  }),

  get('/food/supplier/goods/count', (call) => pageOf(soldGoods(askedOrders(call)), call, goodsRow)),

  get('/food/supplier/sale/count', (call) =>
    pageOf(sumUpDays(askedOrders(call)), call, (day) => ({
      date: day.day,
      goods_num: day.orders.length,
      packingCostAmount: yuan(day.packing),
      cost_amount: yuan(day.turnover),
      ...(call.shop.businessCode === '10005' ? chainColumns(day) : ownColumns(day)),
    })),
  ),

  get('/food/supplier/refund/statistics', (call) => {
    const days = sumUpDays(askedOrders(call)).filter(({ refunded }) => refunded.length > 0);
    return pageOf(days, call, ({ day, refunded, deducted }) => ({
      date: day,
      goods_num: refunded.length,
      cost_amount: yuan(deducted),
    }));
  }),

  get('/food/supplier/refund/statistics/summary', (call) => {
    const { refunded, deducted } = sumUp(askedOrders(call));
    return { totalOrderNumber: refunded.length, totalRefundAmount: yuan(deducted) };
  }),

  get('/food/supplier/packing/goods/sale', (call) => ({
    goods_amount: groupedYuan(sumUp(askedOrders(call)).packing),
  })),

  get('/food/tip', () => ({
    saleStatisticTip:
      '商品销售额为扣除平台服务费后的商品收入与餐盒费之和，退款另见退款统计；配送费归骑手所有。',
  })),
];

function askedOrders(call: ShopCall): Order[] {
  return orderBookOf(call).paidBetween(call.field('startDate'), call.field('endDate'));
}

function salesDay({ orders, turnover, deducted, income }: Sums) {
  const count = (kind: Order['kind']) => orders.filter((order) => order.kind === kind).length;
  return {
    cost_amount: yuan(turnover),
    refund_amount: yuan(deducted),
    income_amount: yuan(income),
    orderNum: count(0) + count(1),
    deliveryOrderNum: count(0),
    pickUpOrderNum: count(1),
    eatInOrderNum: count(3),
  };
}

function ownColumns({ goods }: Sums) {
  return { goodsCostAmount: yuan(goods) };
}

/** Chains see goods and packing as one, and beside them what others earned with their orders. */
function chainColumns({ turnover, orders }: Sums) {
  return {
    goodsCostAmount: yuan(turnover),
    deliveryFee: yuan(orders.reduce((sum, { deliveryFee }) => sum + deliveryFee, 0)),
    extraAmount: '0.00',
    platformUndertakeAmount: '0.00',
  };
}

interface SoldGoods {
  day: string;
  name: string;
  price: number;
  quantity: number;
}

/** A dish with an extra, or in a promotion, has a price of its own, and so a row of its own. */
function soldGoods(orders: Order[]): SoldGoods[] {
  const sold = new Map<string, SoldGoods>();
  for (const order of orders) {
    const day = dayOf(order.paidAt);
    for (const line of order.goods) {
      const extras = line.extras.map((extra) => `+${extra.name}`).join('');
      const row = { day, name: line.name + extras, price: costPrice(unitPrice(line)) };
      const key = `${day} ${row.name} ${row.price}`;
      const quantity = (sold.get(key)?.quantity ?? 0) + line.quantity;
      sold.set(key, { ...row, quantity });
    }
  }
  return [...sold.values()].sort(
    (a, b) => Number(b.day) - Number(a.day) || b.quantity - a.quantity,
  );
}

function goodsRow({ day, name, price, quantity }: SoldGoods) {
  return {
    date: day,
    goods_name: name,
    goods_num: quantity,
    cost_price: yuan(price),
    cost_amount: yuan(price * quantity),
  };
}
