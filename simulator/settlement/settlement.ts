import type { ShopCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { perShop } from '../core/perShop';
import { service } from '../core/service';
import { dayOf } from '../core/stamp';
import { groupedYuan, yuan } from '../core/yuan';
import type { Order } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { moneyOf } from '../orders/orderMoney';
import { isSettled, type Sums, sumUp, sumUpDays } from './ledger';
import { orderFees, refundFees } from './orderFees';

const { get, post } = service('order_oc');

/** The days whose money came back from the bank, as "20270105". */
export const failedPayoutsOf = perShop(() => new Set<string>());

export const settlementOperations = [
  get('/supplier/order/count/today', (call) => {
    const today = dayOf(call.now);
    const figures = sumUp(orderBookOf(call).paidBetween(today, today));
    const answer = { ...salesOf(figures), incomeAmount: yuan(figures.income) };
    // The market's own system writes its figures as text within the answer.
    return call.shop.market ? JSON.stringify(answer) : answer;
  }),

  get('/supplier/order/count/history', (call) => {
    const orders = orderBookOf(call).paidBetween(call.field('start_date'), call.field('end_date'));
    const days = sumUpDays(orders);
    const settled = (isWanted: boolean) =>
      sumUp(orders.filter(({ paidAt }) => isSettled(dayOf(paidAt), call.now) === isWanted));
    return {
      countBeanList: days.map((day) => ({
        date: day.day,
        ...salesOf(day),
        todayIncome: yuan(day.income),
        ...billOf(day.day, call),
      })),
      totalAmount: yuan(sumUp(orders).income),
      settleList: days.length
        ? [shareOf('已结算', settled(true)), shareOf('待结算', settled(false))]
        : [],
    };
  }),

  post('/supplier/settle/info', (call) => {
    const day = call.field('date');
    const figures = sumUp(orderBookOf(call).paidBetween(day, day));
    const refunds = figures.refunded.length;
    return {
      totalOrderNum: figures.orders.length,
      openOrderNum: figures.orders.length - refunds,
      refundOrderNum: refunds,
      refundCount: refunds,
      businessAmount: yuan(figures.turnover),
      refundAmount: yuan(figures.deducted),
      incomeAmount: yuan(figures.income),
      ...billOf(day, call),
      settleList: call.shop.businessCode === '10005' ? breakdownOf(figures, day, call) : undefined,
    };
  }),

  get('/supplier/balance/order/list', (call) => {
    const day = call.field('order_date');
    const orders = orderBookOf(call).paidBetween(day, day);
    const type = Number(call.field('order_type'));
    const entries = orders.flatMap((order) => [
      ...(type !== 0 && order.complaint?.repaid ? [{ order, isRefund: true }] : []),
      ...(type !== 1 ? [{ order, isRefund: false }] : []),
    ]);
    return pageOf(entries, call, entryRow);
  }),

  get('/supplier/order/info/detail/v2', orderDetail),
  get('/supplier/order/info/detail', orderDetail),

  get('/supplier/daily/remittance/summary', (call) => {
    const day = call.field('date');
    const { orders, income } = sumUp(orderBookOf(call).paidBetween(day, day));
    return { realPayAmount: yuan(income), orderCount: orders.length };
  }),
];

function salesOf({ orders, refunded, turnover, deducted }: Sums) {
  return {
    orderNum: String(orders.length),
    orderAmount: yuan(turnover),
    refundNum: String(refunded.length),
    refundAmount: yuan(deducted),
  };
}

/** Whether the money of a day was paid out. */
function billOf(day: string, call: ShopCall) {
  if (failedPayoutsOf(call).has(day)) return { billStatus: 3, statusDes: '打款失败' };
  return { billStatus: isSettled(day, call.now) ? 1 : 0 };
}

function shareOf(title: string, { orders, income }: Sums) {
  return { title, value: `¥${groupedYuan(income)} ${orders.length}笔` };
}

/** How a chain sees its day: what was sold, what went back, and what is left. */
function breakdownOf({ goods, packing, deducted, income }: Sums, day: string, call: ShopCall) {
  return [
    {
      title: '实收金额(元)',
      value: groupedYuan(income),
      haveTip: '1',
      tipContent: '商品收入 + 餐盒费 - 退款扣减 = 实收金额',
      ...billOf(day, call),
    },
    {
      title: '商品收入(元)',
      value: groupedYuan(goods),
      haveTip: '1',
      tipContent: '商品售价扣除平台服务费后的金额',
    },
    { title: '餐盒费(元)', value: groupedYuan(packing) },
    { title: '退款扣减(元)', value: groupedYuan(deducted) },
  ];
}

/** An order that was refunded stands there twice: with what it brought and with what it cost. */
function entryRow({ order, isRefund }: { order: Order; isRefund: boolean }) {
  const { turnover, deducted } = moneyOf(order);
  return {
    order_id: order.id,
    mark_code: String(order.shortNum),
    order_type: isRefund ? 1 : 0,
    order_type_name: isRefund ? '退款订单' : '普通订单',
    settle_amount: yuan(isRefund ? -deducted : turnover),
    complaint_info_id: isRefund ? String(order.complaint?.id) : undefined,
  };
}

function orderDetail(call: ShopCall) {
  const order = orderBookOf(call).find(call.field('orderId'));
  return call.field('orderType') === '1' ? refundFees(order) : orderFees(order);
}
