import type { ShopCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dashDay, stamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { type DayState, daysOf, priceOn } from './days';
import { OFFERS, type Offer } from './offers';
import { beginPayment, cashierPage, PAYWAYS } from './payment';
import {
  newPurchase,
  type Purchase,
  payable,
  payUntil,
  purchasesOf,
  purchaseWith,
  statusOf,
} from './purchases';

const merchant = service('user_merchant');
const orders = service('order_oc');

/** Promotion packages: what there is, on which days, and how a shop buys one. */
export const packageOperations = [
  merchant.get('/pub/school/benefits', ({ origin }) =>
    OFFERS.map((offer) => ({
      ...offer,
      price: money(offer.price),
      content: offer.content.map(({ pictures = [], ...section }) => ({
        ...section,
        list: pictures.map((name) => `${origin}/h5/pictures/${name}.png?w=750&h=613`),
      })),
    })),
  ),

  merchant.get('/pub/school/benefits/time', (call) => daysOf(call, offerOf(call.field('type')))),

  merchant.get('/pub/shop/getBenefitByType', (call) => {
    const offer = offerOf(call.field('type'));
    const days = judgeDays(call, offer, call.field('start_date'), call.field('end_date'));
    const price = priceOn(days, call.field('start_date'), offer);
    const saved = offer.price - price;
    return {
      source_list: offer.source_list,
      discount_desc: `¥${money(price)}`,
      activity_desc: saved ? `错峰特惠，立省 ${saved} 元` : '',
      original_desc: saved ? `¥${money(offer.price)}` : '',
    };
  }),

  merchant.get(
    '/pub/shop/benefit/order',
    (call) => pageOf(purchasesOf(call), call, (purchase) => rowOf(purchase, call.now)).list,
  ),

  merchant.get('/pub/shop/benefit/orderDetail', (call) =>
    rowOf(purchaseWith(call.field('order_id'), call.world), call.now),
  ),

  orders.post('/merchant/order/info', (call) => {
    if (call.field('orderType') !== '10') throw new Refusal('订单类型有误');
    const { type, price, startTime, endTime } = call.data.supplierRightsVO as Record<
      string,
      string
    >;
    const offer = offerOf(type);
    if (price !== money(offer.price)) throw new Refusal('套餐价格已变化，请刷新后重试');
    const [start, end] = [String(startTime), String(endTime)];
    const days = judgeDays(call, offer, start, end);
    const order = { offer, start, end, price: priceOn(days, start, offer) };
    return { orderId: newPurchase(call.shop, call.world, order).id };
  }),

  orders.get('/merchant/order/detail/beforePayment/{id}', (call) => {
    const purchase = payable(call.field('id'), call.world);
    return {
      orderId: purchase.id,
      amount: money(purchase.price),
      dateLineOfPayment: payUntil(purchase).getTime() - call.now.getTime(),
      paywayList: PAYWAYS.map(({ picture, ...payway }) => ({
        ...payway,
        image: `${call.origin}/h5/pictures/${picture}.png?w=96&h=96`,
      })),
    };
  }),

  orders.get('/merchant/order/status/paid', (call) =>
    beginPayment(payable(call.field('order_id'), call.world), call.field('payType'), call),
  ),

  orders.get('/merchant/order/h5pay', cashierPage, { access: 'open', read: readPlain }),
  orders.post('/merchant/order/h5pay', cashierPage, { access: 'open', read: readPlain }),
];

function offerOf(type: unknown): Offer {
  const offer = OFFERS.find((each) => each.type === type);
  if (!offer) throw new Refusal('套餐不存在');
  return offer;
}

/** Every one of them must be free. */
function judgeDays(call: ShopCall, offer: Offer, start: string, end: string) {
  const days: Record<string, DayState> = daysOf(call, offer);
  const isAhead = start >= dashDay(call.now) && end >= start;
  const wanted = (Date.parse(end) - Date.parse(start)) / 86_400_000 + 1;
  if (!isAhead || !(wanted <= offer.day)) throw new Refusal('生效日期有误');
  const taken = Object.keys(days).some(
    (day) => day >= start && day <= end && days[day]?.status !== 0,
  );
  if (taken) throw new Refusal('所选日期已被预订，请重新选择');
  return days;
}

function rowOf(purchase: Purchase, now: Date) {
  const { id, offer, price, start, end, createdAt } = purchase;
  return {
    order_id: id,
    benefit_name: offer.title,
    status: statusOf(purchase, now),
    price: money(price),
    start_date: start,
    end_date: end,
    created_at: stamp(createdAt),
  };
}

const money = (price: number) => yuan(price * 100);
