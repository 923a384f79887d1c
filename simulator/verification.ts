import { type Operation, Refusal } from './operation';
import { handOver, type Order, orderTotal } from './order';
import type { OrderBook } from './orderBook';
import { orderOperation, pageOf } from './orderOperation';
import type { Shop } from './shop';
import { stamp } from './stamp';
import { yuan } from './yuan';

/** What happens at the counter with the orders that customers come for. */
export const verificationOperations: Operation[] = [
  orderOperation(
    'POST',
    '/notify/user/take/food',
    ({ account, book, field, now }) => {
      if (field('shopId') !== String(account?.id)) throw new Refusal('账号信息有误');
      const order = field('takeCode')
        ? comingFor(book, now).find(hasCode(field('takeCode')))
        : book.find(field('orderId'));
      if (!order) throw new Refusal('未找到该编号的订单，请核对后重试');
      order.notifiedAt = now;
    },
    'token',
  ),

  orderOperation('GET', '/today/dineInOrPickUp/order', (call) =>
    pageOf(comingFor(call.book, call.now), call, (order) => ({
      orderId: order.id,
      orderType: String(order.kind),
      amount: yuan(orderTotal(order)),
      orderShortNum: String(order.shortNum),
      isNotifyUserTakeFood: order.notifiedAt ? '1' : '0',
      notifyUserTakeFoodTime: order.notifiedAt ? stamp(order.notifiedAt) : '',
    })),
  ),

  orderOperation('GET', '/verification/order/list', (call) => {
    const { book, field, now } = call;
    const tel = field('consigneeTel');
    return comingFor(book, now)
      .filter(tel ? ({ customer }) => customer.tel === tel : hasCode(field('pickUpCode')))
      .map((order) => verificationRow(order, call));
  }),

  // The code that a customer shows holds the order's id; the number on the ticket does as well.
  orderOperation('GET', '/verification/order/detail', (call) => {
    const { book, field, now } = call;
    const code = field('orderId') || field('qrCode');
    const order = comingFor(book, now).find(
      (candidate) => candidate.id === code || hasCode(code)(candidate),
    );
    if (!order) throw new Refusal('未查询到该订单');
    return verificationRow(order, call);
  }),

  orderOperation('GET', '/verification/order/confirm', ({ book, field, now }) =>
    handOver(book.find(field('orderId')), now, 'shop', field('confirmType')),
  ),
];

/** Today's orders whose customers come to the counter. */
function comingFor(book: OrderBook, now: Date): Order[] {
  return book.wantedOn(now).filter(({ kind, status }) => kind !== 0 && status !== 9000);
}

function hasCode(code: string): (order: Order) => boolean {
  return ({ shortNum }) => String(shortNum) === code;
}

function verificationRow(order: Order, { shop }: { shop?: Shop }) {
  const { customer, goods, handover } = order;
  return {
    orderId: order.id,
    bookTime: order.bookedFor ? stamp(order.bookedFor) : '',
    shopName: shop?.name,
    shopTel: shop?.serviceTel,
    consigneeTel: customer.tel,
    pickUpCode: String(order.shortNum),
    comment: order.remark,
    goodsCategory: goods.map(({ name, quantity }) => `${name}*${quantity}`).join(', '),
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
