import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { createDaySettlement, type SettleBalanceMode } from './daySettlement';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const orderCalls = () =>
  simulator.log
    .filter(({ path }) => path === PATHS.sdDetailOfOneDayList)
    .map(({ data }) => [data.order_date, data.order_type, data.pageNo]);

const settled = () => new Promise((resolve) => setTimeout(resolve, 60));

test('a day that cannot be read does not show the money of another', async () => {
  const day = createDaySettlement('real', '2026-12-30');
  await Promise.all([day.loadBalanceFor(), day.orders.ask()]);
  expect(day.balance.store.getState().data).toBeDefined();
  expect(day.orders.store.getState().items).toHaveLength(10);

  const busy = { flag: 0, msg: '系统繁忙' };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer: busy });
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer: busy });
  day.showDay('2026-12-29');
  await settled();
  expect(day.store.getState().day).toBe('2026-12-29');
  expect(day.balance.store.getState()).toEqual({
    isLoading: false,
    failure: { success: false, message: '系统繁忙' },
  });
  expect(day.orders.store.getState()).toMatchObject({ items: [], errorTitle: '系统繁忙' });
});

test('a late page of one day is not added to the orders of another', async () => {
  const day = createDaySettlement('real', '2026-12-30');
  await day.orders.ask();
  const list = [{ order_id: 'late' }];
  simulator.next({
    path: PATHS.sdDetailOfOneDayList,
    answer: { flag: 1, data: { list } },
    delay: 30,
  });
  void day.orders.loadMore();
  await new Promise((resolve) => setTimeout(resolve, 15));
  day.showDay('2026-12-29');
  await settled();
  const { items } = day.orders.store.getState();
  expect(items).toHaveLength(10);
  expect(items.some(({ order_id }) => order_id === 'late')).toBe(false);
  expect(orderCalls()).toEqual([
    ['20261230', 2, 1],
    ['20261230', 2, 2],
    ['20261229', 2, 1],
  ]);
});

test.each<[SettleBalanceMode, number]>([
  ['real', 2],
  ['turnover', 0],
  ['refund', 1],
])('the figure %s is made up of the orders of type %i', async (mode, type) => {
  await createDaySettlement(mode, '2026-12-30').orders.ask();
  expect(orderCalls()).toEqual([['20261230', type, 1]]);
});

test('an order without a number shows what its row says, and asks for nothing', async () => {
  const day = createDaySettlement('real', '2026-12-30');
  await day.fees.ask({ key: '1', mark_code: '17' });
  expect(day.fees.store.getState().data).toEqual({});
  expect(simulator.log).toEqual([]);
});
