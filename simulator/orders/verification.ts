import type { ShopCall, TokenCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dayOf, stamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { hasGoodsLeft } from './moneyBack';
import { handOver, type Order, orderTotal, wantedAt } from './order';
import { changeOrder, orderBookOf } from './orderBook';

const { get, post } = service('order_oc');

/** What happens at the counter with the orders that customers come for. */
export const verificationOperations = [
  post(
    '/notify/user/take/food',
    (call) => {
      const { account, field, now } = call;
      if (field('shopId') !== String(account.id)) throw new Refusal('账号信息有误');
      const called = field('takeCode')
        ? comingFor(call).find(hasCode(field('takeCode')))?.id
        : field('orderId');
      if (!called) throw new Refusal('未找到该编号的订单，请核对后重试');
      changeOrder(call, called, (order) => {
        order.notifiedAt = now;
      });
    },
    { access: 'token' },
  ),

  get('/today/dineInOrPickUp/order', (call) =>
    pageOf(comingFor(call), call, (order) => ({
      orderId: order.id,
      orderType: String(order.kind),
      amount: yuan(orderTotal(order)),
      orderShortNum: String(order.shortNum),
      isNotifyUserTakeFood: order.notifiedAt ? '1' : '0',
      notifyUserTakeFoodTime: order.notifiedAt ? stamp(order.notifiedAt) : '',
    })),
  ),

  get('/verification/order/list', (call) => {
    const tel = call.field('consigneeTel');
    return comingFor(call)
      .filter(tel ? ({ customer }) => customer.tel === tel : hasCode(call.field('pickUpCode')))
      .map((order) => verificationRow(order, call));
  }),

  // The code that a customer shows holds the order's id; the number on the ticket does as well.
  get('/verification/order/detail', (call) => {
    const code = call.field('orderId') || call.field('qrCode');
    const order = comingFor(call).find(
      (candidate) => candidate.id === code || hasCode(code)(candidate),
    );
    if (!order) throw new Refusal('未查询到该订单');
    return verificationRow(order, call);
  }),

  get('/verification/order/confirm', (call) =>
    changeOrder(call, call.field('orderId'), (order) =>
      handOver(order, call.now, 'shop', call.field('confirmType')),
    ),
  ),
];

/** Today's orders whose customers come to the counter. */
export function comingFor(call: TokenCall): Order[] {
  const today = dayOf(call.now);
  return orderBookOf(call)
    .listed()
    .filter(
      (order) =>
        order.kind !== 0 &&
        order.status !== 9000 &&
        (order.handover !== undefined || hasGoodsLeft(order)) &&
        dayOf(wantedAt(order)) === today,
    );
}

function hasCode(code: string): (order: Order) => boolean {
  return ({ shortNum }) => String(shortNum) === code;
}

function verificationRow(order: Order, { shop }: ShopCall) {
  const { customer, goods, handover } = order;
  return {
    orderId: order.id,
    bookTime: stamp(wantedAt(order)).slice(0, 16),
    shopName: shop.name,
    shopTel: shop.serviceTel,
    consigneeTel: customer.tel,
    pickUpCode: String(order.shortNum),
    comment: order.remark,
    goodsCategory: '餐品',
    amount: yuan(orderTotal(order)),
    isVerification: handover ? '1' : '0',
    verificationUserType: handover && (handover.by === 'shop' ? '1' : '0'),
    confirmTime: handover && stamp(handover.at),
    confirmType: handover?.confirmType,
    goodsList: goods.map((line) => ({
      good_name: line.name,
      good_num: line.quantity,
      good_price: yuan(line.price),
    })),
  };
}
