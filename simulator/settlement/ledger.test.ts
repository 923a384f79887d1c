import { platformCalls } from '../../test/platformCalls';
import { createWorld } from '../core/world';
import { orderBookOf } from '../orders/orderBook';

const DAY = '20270308';
const RANGE = { startDate: DAY, endDate: DAY, pageSize: '5000' };

test.each([1068231, 1068310])('every figure of shop %i follows a refund, to the cent', (shopId) => {
  const world = createWorld(() => new Date('2027-03-08T12:10:00'));
  const call = platformCalls(world, shopId);
  const before = sameEverywhere(call);

  const order = orderBookOf(world.at(shopId)).orders.find(
    ({ complaint }) => complaint?.state === 'waiting',
  );
  call('/supplier/refund/dispose', {
    orderId: order?.id,
    complaintId: order?.complaint?.id,
    handleType: '1',
    refundGoods: order?.complaint?.lines.map(({ id, quantity, price }) => ({
      id,
      number: quantity,
      amount: (quantity * price) / 100,
    })),
  });

  const after = sameEverywhere(call);
  expect(after.sold).toBe(before.sold);
  expect(after.back).toBeGreaterThan(before.back);
  expect(after.income).toBe(after.sold - after.back);
});

test('a past day is the same at every start, and no shop is older than its opening', () => {
  const past = (now: string) => {
    const call = platformCalls(createWorld(() => new Date(now)));
    const ask = (date: string) => call('/supplier/settle/info', { date }) as Row;
    return [ask('20270215'), ask('20200101').totalOrderNum];
  };
  const [day, beforeOpening] = past('2027-03-08T12:10:00');
  expect(past('2027-03-09T20:00:00')).toEqual([day, beforeOpening]);
  expect(day).toMatchObject({ billStatus: 1, totalOrderNum: expect.any(Number) });
  expect(beforeOpening).toBe(0);
});

type Row = Record<string, unknown>;

/** What was sold, given back and earned on the day, in cents: every call that tells it must agree. */
function sameEverywhere(call: ReturnType<typeof platformCalls>) {
  const one = (path: string, data?: Row) => call(path, data) as Row;
  const list = (path: string, data: Row) => one(path, data).list as Row[];

  const today = one('/supplier/order/count/today');
  const [week = {}] = call('/food/supplier/lastSevenDay/sales') as Row[];
  const history = one('/supplier/order/count/history', { start_date: DAY, end_date: DAY });
  const [past = {}] = history.countBeanList as Row[];
  const day = one('/supplier/settle/info', { date: DAY });
  const entries = (order_type: number) =>
    sum(list('/supplier/balance/order/list', { ...RANGE, order_date: DAY, order_type }));

  expect([today.orderNum, past.orderNum].map(Number)).toEqual(Array(2).fill(day.totalOrderNum));
  const [sales = {}] = list('/food/supplier/sale/count', RANGE);
  const dishes = sum(list('/food/supplier/goods/count', RANGE), 'cost_amount');
  expect(dishes + cents(sales.packingCostAmount)).toBe(cents(sales.cost_amount));

  const [sold = 0, back = 0, income = 0] = [
    [today.orderAmount, today.refundAmount, today.incomeAmount].map(cents),
    [week.cost_amount, week.refund_amount, week.income_amount].map(cents),
    [past.orderAmount, past.refundAmount, past.todayIncome].map(cents),
    [day.businessAmount, day.refundAmount, day.incomeAmount].map(cents),
    [entries(0), -entries(1), entries(2)],
    [
      sum(list('/food/supplier/sale/count', RANGE), 'cost_amount'),
      sum(list('/food/supplier/refund/statistics', RANGE), 'cost_amount'),
      sum(list('/supplier/order/list', RANGE)),
    ],
  ].reduce((told, amounts) => {
    expect(amounts).toEqual(told);
    return told;
  });
  return { sold, back, income };
}

function sum(rows: Row[], name = 'settle_amount'): number {
  return rows.reduce((total, row) => total + cents(row[name]), 0);
}

function cents(amount: unknown): number {
  return Math.round(Number(amount) * 100);
}
