import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { addDays, toDashDay } from '../util/days';
import { digitsOnly } from '../util/text';
import { createDaySettlement, type SettleBalanceMode } from './daySettlement';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const [YESTERDAY, EARLIER] = [-1, -2].map((days) => toDashDay(addDays(new Date(), days))) as [
  string,
  string,
];

const orderCalls = () =>
  simulator.log
    .filter(({ path }) => path === PATHS.sdDetailOfOneDayList)
    .map(({ data }) => [data.order_date, data.order_type, data.pageNo]);

test('a day that cannot be read does not show the money of another', async () => {
  const day = createDaySettlement('real', YESTERDAY);
  await Promise.all([day.loadBalanceFor(), day.orders.ask()]);
  expect(day.balance.store.getState().data).toBeDefined();
  expect(day.orders.store.getState().items).toHaveLength(10);

  const busy = { flag: 0, msg: '系统繁忙' };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer: busy });
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer: busy });
  day.showDay(EARLIER);
  await allAnswered();
  expect(day.store.getState().day).toBe(EARLIER);
  expect(day.balance.store.getState()).toEqual({
    isLoading: false,
    failure: { success: false, message: '系统繁忙' },
  });
  expect(day.orders.store.getState()).toMatchObject({
    items: [],
    failure: { message: '系统繁忙' },
  });

  await day.orders.retry();
  await allAnswered();
  expect(day.balance.store.getState().data).toBeDefined();
  expect(day.orders.store.getState().items).toHaveLength(10);
});

test('a late page of one day is not added to the orders of another', async () => {
  const day = createDaySettlement('real', YESTERDAY);
  await day.orders.ask();
  const list = [{ order_id: 'late' }];
  simulator.next({
    path: PATHS.sdDetailOfOneDayList,
    answer: { flag: 1, data: { list } },
    delay: 30,
  });
  void day.orders.loadMore();
  await new Promise((resolve) => setTimeout(resolve, 15));
  day.showDay(EARLIER);
  await allAnswered();
  const { items } = day.orders.store.getState();
  expect(items).toHaveLength(10);
  expect(items.some(({ order_id }) => order_id === 'late')).toBe(false);
  expect(orderCalls()).toEqual([
    [digitsOnly(YESTERDAY), 2, 1],
    [digitsOnly(YESTERDAY), 2, 2],
    [digitsOnly(EARLIER), 2, 1],
  ]);
});

test.each<[SettleBalanceMode, number]>([
  ['real', 2],
  ['turnover', 0],
  ['refund', 1],
])('the figure %s is made up of the orders of type %i', async (mode, type) => {
  await createDaySettlement(mode, YESTERDAY).orders.ask();
  expect(orderCalls()).toEqual([[digitsOnly(YESTERDAY), type, 1]]);
});

test('two refunds that are alike both count, also on two pages', async () => {
  const refund = (settle_amount: string) => ({ order_id: '7', order_type: 1, settle_amount });
  const others = Array.from({ length: 9 }, (_, index) => refund(`-${index}`));
  const page = (list: object[]) => ({ flag: 1, data: { list, total: 11 } });
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer: page([...others, refund('-9.9')]) });
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer: page([refund('-9.9')]) });
  const { orders } = createDaySettlement('refund', YESTERDAY);
  await orders.ask();
  await orders.loadMore();
  const { items, hasMore } = orders.store.getState();
  expect([items.length, hasMore]).toEqual([11, false]);
});

test('an order without a number shows what its row says, and asks for nothing', async () => {
  const day = createDaySettlement('real', YESTERDAY);
  await day.fees.ask({ key: '1', mark_code: '17' });
  expect(day.fees.store.getState().data).toEqual({});
  expect(simulator.log).toEqual([]);
});
