import { platformCalls } from '../../test/platformCalls';
import { Refusal } from '../core/refusal';
import { createWorld } from '../core/world';
import { menuOf } from '../goods/menu';
import { promotionsOf } from '../promotions/promotionBook';
import { allLines, askForRefund } from './moneyBack';
import type { Order } from './order';
import { isToMake, orderTotal } from './order';
import { orderBookOf } from './orderBook';

const NOON = new Date('2027-03-08T12:10:00');
const TODAY = '20270308';
const BOTH_DAYS = { startDate: '20270307', endDate: TODAY };

let counter: ReturnType<typeof openCounter>;
beforeEach(() => {
  counter = openCounter();
});

describe('the order list', () => {
  test('stays anchored to its first page while new orders arrive', () => {
    const filter = { startDate: TODAY, endDate: TODAY, is_pick_up: '101', status: '0' };
    const all = counter.list('/supplier/order/list', { ...filter, pageSize: '500' });
    const first = counter.list('/supplier/order/list', { ...filter, pageNo: '1' });
    expect(first).toHaveLength(10);

    counter.book.arrive(4);
    const second = counter.list('/supplier/order/list', {
      ...filter,
      pageNo: '2',
      firstPageFirstOrderPaidTime: first[0]?.statusPaidTime,
    });
    const ids = [...first, ...second].map(({ order_id }) => order_id);
    expect(ids).toEqual(all.slice(0, 20).map(({ order_id }) => order_id));
  });

  test('writes codes and the total as numbers', () => {
    const { list, total } = counter.call('/supplier/order/list', BOTH_DAYS) as {
      list: Row[];
      total: unknown;
    };
    for (const { is_pick_up, refundStatus, cancelFlag, mealStatus } of list) {
      const codes = [is_pick_up, refundStatus, cancelFlag, mealStatus, total];
      expect(codes.map((code) => typeof code)).toEqual(codes.map(() => 'number'));
    }
  });

  const kinds: [filter: object, kinds: number[]][] = [
    [{ ...BOTH_DAYS, is_pick_up: '101' }, [0, 1]],
    [{ ...BOTH_DAYS, is_pick_up: '3' }, [3]],
    [{ order_date: TODAY, is_pick_up: '0' }, [0, 1, 3]],
    [{ order_date: TODAY, is_pick_up: '1' }, [0]],
    [{ order_date: TODAY, is_pick_up: '2' }, [1]],
  ];
  test.each(kinds)('%j brings the kinds %j', (filter, expected) => {
    const rows = counter.list('/supplier/order/list', { ...filter, pageSize: '500' });
    expect([...new Set(rows.map(({ is_pick_up }) => is_pick_up))].sort()).toEqual(expected);
  });

  test('booked meals stand under the day on which they are wanted', () => {
    const rows = counter.list('/supplier/order/list', {
      isBookOnly: '1',
      deliveryDate: '20270309',
    });
    expect(rows).not.toHaveLength(0);
    expect(rows.every((row) => String(row.deliveryed_time).startsWith('2027-03-09'))).toBe(true);
  });
});

test('an order of last week is found by its day, by its number and by its customer', () => {
  const ask = (filter: Row) =>
    openCounter().list('/supplier/order/list', { ...filter, pageSize: '50000' });
  const [row] = ask({ order_date: '20270301' });
  const { order_id, consignee_tel: tel } = row ?? {};
  for (const filter of [{ order_id }, { tel }]) {
    expect(ask(filter).map((found) => found.order_id)).toContain(order_id);
  }
});

test('the goods and fees of an order add up to what was paid', () => {
  for (const order of counter.book.orders) {
    const rows = counter.call(`/supplier/order/info/${order.id}`) as GoodsRow[];
    const goods = rows
      .flatMap((row) => [row, ...(row.attributeList ?? [])])
      .reduce((sum, row) => sum + Number(row.good_num ?? 0) * Number(row.good_price ?? 0), 0);
    expect(Math.round(goods * 100) + order.deliveryFee).toBe(orderTotal(order));
  }
});

test('a meal that is ready leaves the list to make, and is not made twice', () => {
  const toMake = () =>
    counter.list('/supplier/todo/order/list', { deliveryDate: TODAY, pageSize: 500 });
  const order = counter.first((candidate) => candidate.kind === 3 && isToMake(candidate));
  const before = toMake();
  expect(before.map(({ order_id }) => order_id)).toContain(order.id);

  counter.call('/supplier/order/endMeal', { orderId: order.id });
  expect(toMake()).toHaveLength(before.length - 1);
  expect(order).toMatchObject({ status: 2001, notifiedAt: NOON });
  expect(() => counter.call('/supplier/order/endMeal', { orderId: order.id })).toThrow(Refusal);

  counter.call('/supplier/order/mark/take', { orderId: order.id });
  expect(order.status).toBe(3001);
});

test('a lagging service lists a finished meal for a while, but does not make it twice', () => {
  const order = counter.first(isToMake);
  const listed = () => counter.row(order)?.mealStatus;
  counter.world.lag = 5000;
  counter.call('/supplier/order/endMeal', { orderId: order.id });
  expect(listed()).toBe(0);
  expect(() => counter.call('/supplier/order/endMeal', { orderId: order.id })).toThrow(Refusal);

  counter.setNow(new Date(NOON.getTime() + 5000));
  expect(listed()).toBe(1);
});

test('customers order what is on sale', () => {
  promotionsOf(counter).splice(0);
  const { dishes } = menuOf(counter);
  for (const dish of dishes) for (const size of dish.sizes) size.onShelf = false;
  const [first, second] = dishes;
  Object.assign(first ?? {}, { name: '新菜' });
  Object.assign(first?.sizes[0] ?? {}, { onShelf: true, price: 990 });
  Object.assign(second?.sizes[0] ?? {}, { onShelf: true, isUnlimited: false, stock: 0 });

  const goods = counter.book.arrive(20).flatMap((order) => order.goods);
  expect(new Set(goods.map(({ name, price }) => `${name} ${price}`))).toEqual(
    new Set(['新菜 990']),
  );
});

test('a cancelled order is paid back whole, once', () => {
  const order = counter.first((candidate) => isToMake(candidate) && !candidate.complaint);
  const cancel = () => counter.call('/food/supplier/order/cancel', { orderId: order.id });
  cancel();

  expect(counter.row(order)).toMatchObject({
    status: 9000,
    cancelFlag: 0,
    refundStatus: 4,
    realrefundAmount: counter.row(order)?.real_pay,
  });
  expect(cancel).toThrow(Refusal);
});

describe('a refund request', () => {
  const waiting = () =>
    counter.list('/supplier/refund/total/list', {
      startDate: TODAY,
      endDate: TODAY,
      isNeedHandle: '1',
      pageSize: '50',
    });
  const decide = (order: Order, handleType: string, change: (row: RefundRow) => RefundRow) => {
    const detail = counter.call('/supplier/refund/detail', { orderId: order.id }) as {
      complaintId: number;
      refundGoodsList: RefundRow[];
    };
    counter.call('/supplier/refund/dispose', {
      orderId: order.id,
      complaintId: detail.complaintId,
      replyContent: '',
      handleType,
      refundGoods: detail.refundGoodsList.map(change),
    });
    return counter.call('/supplier/refund/process', {
      complaintId: String(detail.complaintId),
    }) as { title: string }[];
  };
  const asAsked = (row: RefundRow) => row;
  const oneOfEach = (row: RefundRow) => ({ ...row, number: 1, amount: row.settlePrice });
  const open = () =>
    counter.first(({ complaint }) => complaint?.state === 'waiting' && !complaint.fixed);

  test('stands under the day on which it was asked for, however old its order is', () => {
    const order = counter.first(
      ({ complaint, paidAt }) => !complaint && paidAt < new Date('2027-03-08'),
    );
    const wish = { reason: '', explanation: '', lines: allLines(order), fixed: false };
    askForRefund(order, wish, NOON);
    expect(waiting().map(({ orderId }) => orderId)).toContain(order.id);
  });

  test('is listed with the sum that is asked back, not with that of the order', () => {
    for (const { amount, refundAmount } of waiting()) expect(amount).toBe(refundAmount);
  });

  const decisions: [string, typeof asAsked, refundStatus: number, step: string][] = [
    ['1', asAsked, 4, '商家同意退款'],
    ['2', asAsked, 3, '商家拒绝退款'],
    ['3', oneOfEach, 4, '商家同意退款'],
    ['4', asAsked, 1, '已移交平台审核'],
  ];
  test.each(decisions)('is closed by decision %s', (handleType, change, refundStatus, step) => {
    const order = open();
    const before = waiting().length;
    const steps = decide(order, handleType, change);

    expect(waiting()).toHaveLength(before - 1);
    expect(counter.row(order)).toMatchObject({ refundStatus });
    expect(steps.map(({ title }) => title)).toEqual([step, '用户申请退款']);
    expect(() => decide(order, handleType, change)).toThrow('该退款申请已处理');
  });

  test('pays back exactly the goods that the shop chose', () => {
    const order = open();
    const prices = order.complaint?.lines.map(({ price }) => price) ?? [];
    decide(order, '3', oneOfEach);
    const amount = prices.reduce((sum, price) => sum + price, 0) / 100;
    expect(counter.row(order)).toMatchObject({ realrefundAmount: amount.toFixed(2) });
  });

  const wrong: [string, typeof asAsked][] = [
    ['more than was asked for', (row) => ({ ...row, number: 99, amount: 99 * row.settlePrice })],
    ['a sum that does not fit', (row) => ({ ...row, amount: row.amount + 1 })],
    ['nothing at all', (row) => ({ ...row, number: 0, amount: 0 })],
  ];
  test.each(wrong)('is not settled with %s', (_, change) => {
    const order = open();
    expect(() => decide(order, '3', change)).toThrow(Refusal);
    expect(order.complaint?.state).toBe('waiting');
  });
});

describe('at the counter', () => {
  const coming = () => counter.first(({ kind, status }) => kind === 1 && status === 1001);

  test.each([
    ['who waits', coming],
    [
      'who was there already',
      () => counter.first(({ kind, status }) => kind === 1 && status === 2002),
    ],
  ])('a customer %s is called by the number on the ticket', (_, find) => {
    const order = find();
    const { id } = counter.account;
    counter.call('/notify/user/take/food', { takeCode: String(order.shortNum), shopId: id });
    const today = counter.list('/today/dineInOrPickUp/order', { pageSize: 500 });
    expect(today.find(({ orderId }) => orderId === order.id)).toMatchObject({
      orderType: '1',
      isNotifyUserTakeFood: '1',
      notifyUserTakeFoodTime: '2027-03-08 12:10:00',
    });
    expect(() => counter.call('/notify/user/take/food', { takeCode: '99999', shopId: id })).toThrow(
      '未找到该编号的订单',
    );
  });

  test('a meal is handed over once', () => {
    const order = coming();
    const confirm = () =>
      counter.call('/verification/order/confirm', { orderId: order.id, confirmType: 1 });
    const shown = () => counter.call('/verification/order/detail', { qrCode: order.id });
    expect(shown()).toMatchObject({ isVerification: '0' });
    confirm();
    expect(shown()).toMatchObject({ isVerification: '1', verificationUserType: '1' });
    expect(order.status).toBe(2002);
    expect(confirm).toThrow(Refusal);
  });
});

type Row = Record<string, unknown>;
interface RefundRow {
  id: number;
  number: number;
  settlePrice: number;
  amount: number;
}
interface GoodsRow extends Row {
  attributeList?: Row[];
}

/** The first seeded shop at noon, asked as the platform asks once it has judged a call. */
function openCounter() {
  let now = NOON;
  const world = createWorld(() => now);
  const { shop } = world.at();
  const [account] = world.accounts;
  if (!account) throw new Error('Nobody is seeded.');
  const book = orderBookOf({ shop, world });

  const call = platformCalls(world);
  const list = (path: string, data: Row) => (call(path, data) as { list: Row[] }).list;

  return {
    world,
    shop,
    account,
    book,
    setNow(moment: Date) {
      now = moment;
    },
    call,
    list,
    /** The newest order of that sort. */
    first(isMeant: (order: Order) => boolean): Order {
      const order = book.orders.find(isMeant);
      if (!order) throw new Error('The seeded day has no such order.');
      return order;
    },
    row: ({ id }: Order) => list('/supplier/order/list', { order_id: id })[0],
  };
}
