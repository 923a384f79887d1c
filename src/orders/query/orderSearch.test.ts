import { logInAs, useSimulator } from '../../../test/simulator';
import { changeEndMeal } from '../../api/orders/orders';
import { PATHS } from '../../net/paths';
import { noteOrder } from '../knownOrders';
import { createOrderSearch } from './orderSearch';

const TO_MAKE = { status: 1001 };
const MADE = { status: 2001 };

const simulator = useSimulator();

beforeEach(async () => {
  await logInAs('13800138000');
  simulator.orderBook().arrive(30);
});

function openSearch() {
  const search = createOrderSearch();
  const ids = () => search.store.getState().items.map(({ id }) => id);
  return { ...search, ids };
}

test('orders behind those that were dealt with are not skipped', async () => {
  const search = openSearch();
  search.followChanges();
  await search.search(TO_MAKE);
  const { orders } = simulator.orderBook();
  const toMake = orders.filter(({ status }) => status === TO_MAKE.status).map(({ id }) => id);

  while (search.store.getState().hasMore) {
    for (const id of search.ids().slice(-4)) {
      await changeEndMeal(id);
      noteOrder(id, { step: MADE });
    }
    await search.loadMore();
  }
  expect(search.ids()).toEqual(toMake);
});

test('a page that fails is no end, and is asked for again', async () => {
  const search = openSearch();
  await search.search(TO_MAKE);
  simulator.next({ path: PATHS.orderList, cut: true });
  await search.loadMore();
  expect(search.store.getState()).toMatchObject({
    hasMore: true,
    failure: { message: expect.anything() },
  });
  expect(search.ids()).toHaveLength(10);

  await search.retry();
  expect(search.store.getState().failure?.message).toBeUndefined();
  expect(search.ids()).toHaveLength(20);
});

test('a failed refresh keeps the orders, a failed search shows none of another one', async () => {
  const search = openSearch();
  await search.search(TO_MAKE);
  const found = search.ids();
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' }, times: 2 });
  await search.loadFromTop();
  expect(search.ids()).toEqual(found);

  const failing = search.search(MADE);
  expect(search.store.getState()).toMatchObject({ isOutdated: true, items: { length: 10 } });
  await failing;
  expect(search.store.getState()).toMatchObject({ items: [], failure: { message: '系统繁忙' } });
});

test('the answer to an earlier search comes too late', async () => {
  const search = openSearch();
  simulator.next({ path: PATHS.orderList, delay: 60 });
  const slow = search.search(TO_MAKE);
  await new Promise((resolve) => setTimeout(resolve, 20));
  await search.search(MADE);
  const made = search.ids();
  await slow;
  expect(search.ids()).toEqual(made);
});
