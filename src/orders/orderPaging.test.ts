import { createDice } from '../../simulator/core/dice';
import { normalizeOrderListItemFromApi, type OrderListFilter } from '../api/orders/orders';
import { failure } from '../net/answer';
import { createRowsFrom } from '../records/rows';
import { orderKey } from './orderItem';
import { createOrderPaging, type OrderListScope } from './orderPaging';

const YESTERDAY = '20270103';
const TODAY = '20270104';
const TWO_DAYS: OrderListScope = {
  startDate: YESTERDAY,
  endDate: TODAY,
  is_pick_up: 101,
  status: '0',
};
const REFUNDS: OrderListScope = { startDate: YESTERDAY, endDate: TODAY, isNeedHandle: '0' };

interface Order {
  day: string;
  mark: number;
  /** "HHmmss"; without it, the pick-up number is also the order's minute. */
  time?: string;
}

/** Orders of a day by their pick-up numbers, the newest first. */
function ordersOf(day: string, ...marks: number[]): Order[] {
  return marks.map((mark) => ({ day, mark }));
}

function countDown(from: number, to: number): number[] {
  return Array.from({ length: from - to + 1 }, (_, index) => from - index);
}

function rowOf({ day, mark, time }: Order) {
  const minutes =
    String(Math.floor(mark / 60)).padStart(2, '0') + String(mark % 60).padStart(2, '0');
  return normalizeOrderListItemFromApi({
    order_id: `${day}-${mark}`,
    mark_code: String(mark),
    is_pick_up: 0,
    statusPaidTime: day + (time ?? `${minutes}00`),
  });
}

/** A list as the order tab reads it, from a service that pages as the platform does. */
function openList({ orders = [] as Order[], scope = TWO_DAYS, pageSize = 10 } = {}) {
  const asked: OrderListFilter[] = [];
  const shop = {
    orders,
    /** Answers in place of the list when it gives something. */
    answer: undefined as
      | ((filter: OrderListFilter, call: number) => Order[] | Error | undefined)
      | undefined,
  };
  const rows = createRowsFrom({
    startOver: () =>
      createOrderPaging({
        scope,
        pageSize,
        async fetchPage(filter) {
          asked.push(filter);
          const scripted = shop.answer?.(filter, asked.length);
          if (scripted instanceof Error) return failure(scripted.message);
          const data = (scripted ?? pageOf(shop.orders, filter)).map(rowOf);
          return { success: true, data, total: listed(shop.orders, filter).length };
        },
      }),
    keyOf: orderKey,
  });
  /** Scrolls to the end of the list, and tries again what failed. */
  async function readOn() {
    for (let loads = 0; loads < 100; loads += 1) {
      const { hasMore, failed } = rows.store.getState();
      if (failed) await rows.retry();
      else if (hasMore) await rows.loadMore();
      else return;
    }
  }
  return {
    shop,
    asked,
    ...rows,
    shown: () => rows.store.getState().items.map((item) => item.id),
    async loadAll() {
      await rows.loadFromTop();
      await readOn();
    },
    readOn,
  };
}

function pageOf(orders: Order[], filter: OrderListFilter): Order[] {
  const { pageNo = 1, pageSize = 10 } = filter;
  return listed(orders, filter).slice((pageNo - 1) * pageSize, pageNo * pageSize);
}

function listed(orders: Order[], filter: OrderListFilter): Order[] {
  const { startDate = '', endDate = '', firstPageFirstOrderPaidTime: cursor } = filter;
  return orders
    .filter(({ day }) => day >= startDate && day <= endDate)
    .filter((order) => !cursor || String(rowOf(order).statusPaidTime) <= String(cursor));
}

const idsOf = (orders: Order[]) => orders.map(({ day, mark }) => `${day}-${mark}`);

test('lists today, then yesterday, and pins later pages to the first', async () => {
  const orders = [...ordersOf(TODAY, 3, 2, 1), ...ordersOf(YESTERDAY, ...countDown(15, 1))];
  const { loadFromTop, loadMore, shown, store, asked } = openList({ orders });

  await loadFromTop();
  expect(shown()).toEqual(idsOf(orders.slice(0, 13)));
  expect(store.getState().hasMore).toBe(true);
  expect(asked.map(({ startDate, pageNo }) => [startDate, pageNo])).toEqual([
    [TODAY, 1],
    [TODAY, 2],
    [YESTERDAY, 1],
  ]);

  await loadMore();
  expect(asked[3]).toMatchObject({
    startDate: YESTERDAY,
    endDate: YESTERDAY,
    pageNo: 2,
    firstPageFirstOrderPaidTime: `${YESTERDAY}001500`,
  });
  expect(shown()).toEqual(idsOf(orders));
  expect(store.getState().hasMore).toBe(false);
});

test.each([
  ['a gap within a page', [40, 39, 12]],
  ['a gap between two pages', [...countDown(60, 51), 22, 21]],
  ['a gap after nearly every order', [200, 180, 160, 140, 120, 100, 80, 60, 40, 30, 19, 8, 7]],
  ['gaps in long runs', [...countDown(300, 275), ...countDown(250, 236), ...countDown(99, 90), 1]],
])('shows every order despite %s', async (_, marks) => {
  const orders = [...ordersOf(TODAY, ...marks), ...ordersOf(YESTERDAY, ...marks)];
  for (const scope of [TWO_DAYS, REFUNDS]) {
    const { loadAll, shown } = openList({ orders, scope });
    await loadAll();
    expect(shown()).toEqual(idsOf(orders));
  }
});

test('shows every order of a rush in which all paid within a second', async () => {
  const rush = ordersOf(TODAY, ...countDown(99, 1).filter((mark) => mark % 16 < 4));
  const orders = rush.map((order) => ({ ...order, time: '120000' }));
  const { loadAll, shown } = openList({ orders });
  await loadAll();
  expect(shown()).toEqual(idsOf(orders));
});

test('orders that arrive while one reads on move nothing and repeat nothing', async () => {
  const orders = ordersOf(TODAY, ...countDown(25, 1));
  const { shop, loadFromTop, loadMore, shown } = openList({ orders });
  await loadFromTop();
  shop.orders = [...ordersOf(TODAY, ...countDown(32, 26)), ...orders];
  await loadMore();
  await loadMore();
  expect(shown()).toEqual(idsOf(orders));
});

test('orders that are finished while one reads on take no waiting one with them', async () => {
  const orders = ordersOf(TODAY, ...countDown(40, 1));
  const { shop, loadFromTop, readOn, shown } = openList({ orders });
  await loadFromTop();
  shop.orders = orders.filter(({ mark }) => mark < 35 || mark > 37);
  await readOn();
  expect(shown()).toEqual(idsOf(orders));
});

test('whatever arrives, leaves or fails meanwhile, each waiting order is shown once', async () => {
  for (let seed = 0; seed < 50; seed += 1) {
    const dice = createDice(seed);
    const marks = () => countDown(dice.between(0, 300), 1).filter(() => dice.chance(0.15));
    const orders = [...ordersOf(TODAY, ...marks()), ...ordersOf(YESTERDAY, ...marks())];
    const { shop, loadAll, shown } = openList({ orders });
    let newest = 300;
    shop.answer = () => {
      if (dice.chance(0.2)) shop.orders = [...ordersOf(TODAY, ++newest), ...shop.orders];
      if (dice.chance(0.3)) shop.orders = shop.orders.filter(() => dice.chance(0.97));
      return dice.chance(0.1) ? new Error('网络错误') : undefined;
    };
    await loadAll();
    const waiting = idsOf(orders.filter((order) => shop.orders.includes(order)));
    expect(shown().filter((id) => waiting.includes(id))).toEqual(waiting);
  }
});

test('refunds are all shown, whatever the days and times of their orders', async () => {
  const refunds = [...ordersOf(TODAY, 3, 40, 7), ...ordersOf('20261224', 21)];
  const { shop, loadAll, shown } = openList({ scope: REFUNDS });
  shop.answer = ({ startDate, pageNo }) =>
    startDate === TODAY && pageNo === 1 ? refunds : undefined;
  await loadAll();
  expect(shown()).toEqual(idsOf(refunds));
});

test('follows a stingy service through one load of nine requests', async () => {
  const { shop, loadFromTop, loadMore, shown, asked, store } = openList({
    orders: [...ordersOf(TODAY, ...countDown(30, 15)), ...ordersOf(YESTERDAY, 5)],
  });
  await loadFromTop();
  asked.length = 0;
  // One order at a time, and never a second page.
  shop.answer = ({ startDate, pageNo, firstPageFirstOrderPaidTime: cursor }, call) => {
    if (startDate !== TODAY) return undefined;
    if (call === 1) return ordersOf(TODAY, 20);
    if (pageNo !== 1) return [];
    return pageOf(shop.orders, {
      startDate,
      endDate: startDate,
      firstPageFirstOrderPaidTime: cursor,
    }).slice(0, 2);
  };

  await loadMore();
  expect(asked).toHaveLength(9);
  expect(shown()).toEqual([...idsOf(ordersOf(TODAY, ...countDown(30, 15))), `${YESTERDAY}-5`]);
  expect(store.getState().hasMore).toBe(false);
});

test('a list read far down is read again in larger pages, and goes on from there', async () => {
  const orders = [...ordersOf(TODAY, ...countDown(70, 1)), ...ordersOf(YESTERDAY, 3, 2, 1)];
  const { loadAll, shown, asked } = openList({ orders, pageSize: 50 });
  await loadAll();
  expect(shown()).toEqual(idsOf(orders));
  expect(asked.length).toBeLessThan(7);
});

describe('a failed load', () => {
  const offline = () => new Error('网络错误');

  test('of an empty list says why, and the next one clears it', async () => {
    const { shop, loadFromTop, retry, store, shown } = openList({ orders: ordersOf(TODAY, 1) });
    shop.answer = offline;
    await loadFromTop();
    expect(store.getState()).toMatchObject({ failure: { message: '网络错误' }, failed: 'top' });
    shop.answer = undefined;
    await retry();
    expect(store.getState().failure?.message).toBeUndefined();
    expect(shown()).toHaveLength(1);
  });

  test('leaves the orders shown, and the way on from them', async () => {
    const orders = ordersOf(TODAY, ...countDown(25, 1));
    const { shop, loadFromTop, loadMore, retry, store, shown } = openList({ orders });
    await loadFromTop();
    for (const load of [loadFromTop, loadMore]) {
      shop.answer = offline;
      await load();
      expect(store.getState()).toMatchObject({
        failure: { message: '网络错误' },
        items: { length: 10 },
      });
      shop.answer = undefined;
      await retry();
    }
    expect(shown()).toEqual(idsOf(orders.slice(0, 20)));
  });

  test.each([
    ['beyond a gap', (filter: OrderListFilter) => !!filter.firstPageFirstOrderPaidTime],
    ['of yesterday', (filter: OrderListFilter) => filter.startDate === YESTERDAY],
  ])('%s hides no order once it is taken up again', async (_, fails) => {
    const orders = [...ordersOf(TODAY, 40, 39, 12), ...ordersOf(YESTERDAY, 9)];
    const { shop, loadFromTop, retry, store, shown } = openList({ orders });
    shop.answer = (filter) => (fails(filter) ? offline() : undefined);
    await loadFromTop();
    expect(store.getState()).toMatchObject({ failure: { message: '网络错误' }, hasMore: true });
    expect(shown()).not.toContain(`${YESTERDAY}-9`);
    shop.answer = undefined;
    await retry();
    expect(shown()).toEqual(idsOf(orders));
  });
});
