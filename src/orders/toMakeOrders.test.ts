import { isToMake, type Order, wantedAt } from '../../simulator/orders/order';
import { logInAs, useSimulator } from '../../test/simulator';
import { changeEndMeal } from '../api/orders/orders';
import { PATHS } from '../net/paths';
import { createToMakeOrders } from './toMakeOrders';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

type ToMakeOrders = ReturnType<typeof createToMakeOrders>;
const idsOf = ({ store }: ToMakeOrders) => store.getState().items.map(({ id }) => id);

/** Lets the service answer with these orders, each a meal under way. */
function answerWith(orders: { id: string; [field: string]: unknown }[], total?: number) {
  const list = orders.map(({ id, ...row }) => ({ order_id: id, status: 1001, ...row }));
  simulator.next({ path: PATHS.todoOrderList, answer: { flag: 1, data: { list, total } } });
}

const someOrders = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => ({ id: `order ${from + index}` }));

/** The meals that the shop still has to make today. */
function waitingIds(): string[] {
  const today = new Date().toDateString();
  const isWaiting = (order: Order) =>
    isToMake(order) && wantedAt(order).toDateString() === today && !order.complaint?.repaid;
  const { orders } = simulator.orderBook();
  return orders.filter(isWaiting).map(({ id }) => id);
}

test('a merchant who works off the list meets every meal that waits', async () => {
  expect(waitingIds().length).toBeGreaterThan(20);
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  // Two meals from the middle of the list, then a look further down, over and over.
  while (toMake.store.getState().hasMore) {
    for (const id of idsOf(toMake).slice(3, 5)) {
      await changeEndMeal(id);
      toMake.remove(id);
    }
    await toMake.loadMore();
  }
  expect(idsOf(toMake).sort()).toEqual(waitingIds().sort());
});

test.each([0, 60_000])('the count stays true as one cooks and reads on, lag %s', async (lag) => {
  simulator.world.lag = lag;
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  const { total = 0 } = toMake.store.getState();
  const work = async (from: number, to: number) => {
    for (const id of idsOf(toMake).slice(from, to)) {
      await changeEndMeal(id);
      toMake.remove(id);
    }
  };
  await work(0, 4);
  await toMake.loadMore();
  await toMake.loadMore();
  expect(toMake.store.getState().total).toBe(total - 4);
  // Far below the rows in sight, which alone are read again.
  await work(14, 15);
  await toMake.reload();
  expect(toMake.store.getState().total).toBe(total - 5);
});

test('meals that a colleague finishes on another phone hide none behind them', async () => {
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  while (toMake.store.getState().hasMore) {
    const shown = idsOf(toMake);
    const theirs = waitingIds().filter((id) => shown.includes(id));
    for (const id of theirs.slice(0, 3)) await changeEndMeal(id);
    await toMake.loadMore();
  }
  expect(idsOf(toMake)).toEqual(expect.arrayContaining(waitingIds()));
});

test('at the end of the list it tells as many as wait, whatever a colleague has made below meanwhile', async () => {
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  const shown = idsOf(toMake);
  const theirs = waitingIds().filter((id) => !shown.includes(id));
  for (const id of theirs.slice(0, 3)) await changeEndMeal(id);
  while (toMake.store.getState().hasMore) await toMake.loadMore();
  expect(toMake.store.getState().total).toBe(waitingIds().length);
});

test.each([
  ['still lists a meal that was just finished', 13],
  ['does not tell how many there are', undefined],
])('comes to the end of the list when the service %s', async (_, total) => {
  const toMake = createToMakeOrders();
  answerWith(someOrders(1, 10), total);
  await toMake.loadFromTop();
  toMake.remove('order 4');
  for (const [from, to] of [
    [1, 10],
    [11, 13],
    [1, 10],
    [11, 13],
  ] as const) {
    answerWith(someOrders(from, to), total);
  }
  await toMake.loadFromTop();
  await toMake.loadMore();
  expect(idsOf(toMake)).toEqual([...someOrders(1, 3), ...someOrders(5, 13)].map(({ id }) => id));
  expect(toMake.store.getState().hasMore).toBe(false);
  expect(simulator.log.length).toBeLessThanOrEqual(5);
});

test('refunded orders leave the list and its count, but not its end: only the answer tells whether more come', async () => {
  const repaid = { real_pay: '30.00', refundStatus: 4 };
  const orders = [
    ...someOrders(1, 7),
    { id: 'all back', ...repaid, realrefundAmount: '30.00' },
    { id: 'amount unknown', ...repaid },
    { id: 'rice back', ...repaid, realrefundAmount: '2.00', refundStatusStr: '退款完成' },
  ];
  answerWith(orders, 12);
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  expect(idsOf(toMake)).toEqual([...someOrders(1, 7).map(({ id }) => id), 'rice back']);
  expect(toMake.store.getState()).toMatchObject({ hasMore: true, total: 10 });
  answerWith(someOrders(11, 12), 12);
  await toMake.loadMore();
  expect(toMake.store.getState()).toMatchObject({ hasMore: false, total: 10 });
});

test('once the shown orders are done, the next ones come by themselves', async () => {
  answerWith(someOrders(1, 10), 11);
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  answerWith(someOrders(11, 11), 1);
  for (const id of idsOf(toMake)) toMake.remove(id);
  await untilLoaded(toMake);
  expect(toMake.store.getState()).toMatchObject({ total: 1, hasMore: false });
  expect(idsOf(toMake)).toEqual(['order 11']);
});

test('after the last meal, those that were ordered meanwhile come up', async () => {
  answerWith(someOrders(1, 1));
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  answerWith(someOrders(2, 3));
  toMake.remove('order 1');
  await untilLoaded(toMake);
  expect(idsOf(toMake)).toEqual(['order 2', 'order 3']);
});

test.each([
  [5, ['order 1', 'order 2', 'order 3'], ['20270104', '20270105']],
  [6, ['order 1', 'order 2'], ['20270105']],
])('at %i in the morning the meals of the days under way wait', async (hour, ids, days) => {
  jest.useFakeTimers({ now: new Date(2027, 0, 5, hour), advanceTimers: true });
  answerWith(someOrders(1, 2), 2);
  answerWith(someOrders(3, 3), 1);
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();
  jest.useRealTimers();
  expect(toMake.store.getState()).toMatchObject({ total: ids.length, hasMore: false });
  expect(idsOf(toMake)).toEqual(ids);
  expect(simulator.log.map(({ data }) => data.deliveryDate)).toEqual(days);
});

test('an order that was finished while a page was on its way neither returns nor hides another', async () => {
  answerWith(someOrders(1, 10), 12);
  const toMake = createToMakeOrders();
  await toMake.loadFromTop();

  // The service has dropped order 1 already: order 11 moved up to the first page.
  answerWith(someOrders(12, 12), 11);
  const further = toMake.loadMore();
  toMake.remove('order 1');
  await further;
  answerWith(someOrders(2, 11), 11);
  await toMake.loadMore();
  expect(idsOf(toMake)).toContain('order 11');
  expect(simulator.log.at(-1)?.data.pageNo).toBe(1);

  answerWith(someOrders(2, 12), 11);
  const loaded = toMake.loadFromTop();
  toMake.remove('order 2');
  await loaded;
  expect(idsOf(toMake)).not.toContain('order 2');
  expect(toMake.store.getState().total).toBe(10);
});

test('a failed load says why, keeps what is shown and can be repeated', async () => {
  const toMake = createToMakeOrders();
  simulator.next({ path: PATHS.todoOrderList, answer: { flag: 0, message: '系统繁忙' } });
  await toMake.loadFromTop();
  expect(toMake.store.getState()).toMatchObject({ items: [], failure: { message: '系统繁忙' } });

  await toMake.retry();
  const { length } = idsOf(toMake);
  simulator.next({ path: PATHS.todoOrderList, cut: true });
  await toMake.loadMore();
  expect(toMake.store.getState()).toMatchObject({
    hasMore: true,
    failure: { message: expect.any(String) },
  });
  expect(idsOf(toMake)).toHaveLength(length);

  await toMake.retry();
  expect(toMake.store.getState().failure?.message).toBeUndefined();
  expect(idsOf(toMake).length).toBeGreaterThan(length);
});

async function untilLoaded({ store }: ToMakeOrders): Promise<void> {
  while (store.getState().loading) await new Promise((resolve) => setTimeout(resolve));
}
