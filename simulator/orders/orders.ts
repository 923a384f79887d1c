import type { ShopCall, TokenCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dayOf, digitStamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { cancelOrder } from './moneyBack';
import {
  confirmDelivery,
  dueAt,
  type GoodsLine,
  isToMake,
  makeMeal,
  type Order,
  type OrderKind,
  paidOn,
  takeMeal,
  wantedAt,
} from './order';
import { changeOrder, orderBookOf } from './orderBook';
import { orderRow, refundCode } from './orderRow';

const { get, post } = service('order_oc');

export const orderOperations = [
  get('/supplier/order/list', (call) =>
    pageOf(orderBookOf(call).listed(firstDayAsked(call)).filter(isAskedFor(call)), call, (order) =>
      orderRow(order, call.now),
    ),
  ),

  get('/supplier/todo/order/list', (call) => {
    const waiting = orderBookOf(call)
      .listed()
      .filter((order) => isToMake(order) && dayOf(wantedAt(order)) === call.field('deliveryDate'))
      .sort((a, b) => dueAt(a).getTime() - dueAt(b).getTime());
    return pageOf(waiting, call, (order) => orderRow(order, call.now));
  }),

  get('/supplier/order/status/list', () =>
    STATUSES.map(([status, statusDescription]) => ({ status, statusDescription })),
  ),

  get('/supplier/order/info/{id}', (call) => goodsRows(orderBookOf(call).find(call.field('id')))),

  get('/supplier/order/endMeal', change(makeMeal)),
  get('/supplier/order/mark/take', change(takeMeal)),
  post('/food/supplier/order/cancel', change(cancelOrder)),

  post('/food/grove/delivered', (call) => {
    if (!call.shop.groveKeeper) throw new Refusal('仅守苑人可确认送达');
    if (call.field('status') !== '2002') throw new Refusal('订单状态有误');
    change(confirmDelivery)(call);
  }),

  get(
    '/food/orderPrint/byhand',
    (call) => {
      const keys = Object.keys(call.data).join();
      if (!/^token,order_id(,supplierId)?$/.test(keys)) throw new Refusal('打印参数有误');
      orderBookOf(call).find(call.field('order_id')).prints.push(call.now);
    },
    { access: 'token' },
  ),
];

/** Answers a call that names an order by making that change to it. */
function change(action: (order: Order, now: Date) => void) {
  return (call: TokenCall) =>
    changeOrder(call, call.field('orderId'), (order) => action(order, call.now));
}

/** The codes by which a merchant looks for orders; 1 and 2 ask for refunds. */
const STATUSES = [
  [1001, '待出餐'],
  [2001, '待领取'],
  [2002, '已完成'],
  [3001, '已取餐'],
  [9000, '已取消'],
  [1, '退款中'],
  [2, '退款完成'],
] as const;

/** 1 and 2 mean other things here than in the orders themselves. */
const ASKED_KINDS: Record<string, OrderKind[]> = { 1: [0], 2: [1], 3: [3], 101: [0, 1] };

/** The first day on which an order that a call asks for may have been paid. */
function firstDayAsked({ field }: ShopCall): string | undefined {
  const day = field('startDate') || field('order_date') || paidOn(field('order_id'));
  return day || (field('tel') ? '' : undefined);
}

/** A list's filter: a condition that is not sent holds for every order. */
function isAskedFor({ field }: ShopCall): (order: Order) => boolean {
  const status = Number(field('status'));
  const kinds = ASKED_KINDS[field('is_pick_up')];
  const cursor = field('firstPageFirstOrderPaidTime').replace(/\D/g, '');
  const holds = (name: string, matches: (value: string) => boolean) =>
    field(name) === '' || matches(field(name));

  return (order) => {
    const day = dayOf(order.paidAt);
    return (
      holds('startDate', (first) => day >= first) &&
      holds('endDate', (last) => day <= last) &&
      holds('order_date', (date) => day === date) &&
      holds('order_id', (id) => order.id === id) &&
      holds('tel', (tel) => order.customer.tel === tel) &&
      holds('isBookOnly', (only) => only !== '1' || order.bookedFor !== undefined) &&
      holds('deliveryDate', (date) => dayOf(wantedAt(order)) === date) &&
      (!kinds || kinds.includes(order.kind)) &&
      (!status || hasStatus(order, status)) &&
      (!cursor || digitStamp(order.paidAt) <= cursor)
    );
  };
}

function hasStatus(order: Order, status: number): boolean {
  if (status === 1) return [1, 2].includes(refundCode(order));
  if (status === 2) return refundCode(order) === 4;
  return order.status === status;
}

function goodsRows({ goods, deals = [], packingFee }: Order) {
  const rows = [
    ...goods.map(goodsRow),
    ...deals.map((deal) => ({ good_name: deal, good_num: 1, good_price: yuan(0) })),
  ];
  return packingFee > 0
    ? [...rows, { good_name: '餐盒费', good_num: 1, good_price: yuan(packingFee) }]
    : rows;
}

/** A choice comes without a price, an extra with its own. */
function goodsRow({ name, quantity, price, choices, extras }: GoodsLine) {
  return {
    good_name: name,
    good_num: quantity,
    good_price: yuan(price),
    attributeList: [
      ...choices.map((choice) => ({ good_name: choice })),
      ...extras.map((extra) => ({
        good_name: extra.name,
        good_num: quantity,
        good_price: yuan(extra.price),
      })),
    ],
  };
}
