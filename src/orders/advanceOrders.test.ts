import { logInAs, useSimulator } from '../../test/simulator';
import { createAdvanceOrders } from './advanceOrders';

const simulator = useSimulator();
afterEach(() => jest.useRealTimers());

test('all orders booked for a day are listed, after midnight with those still to make from the evening before', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 5, 0, 30), advanceTimers: true });
  simulator.reset();
  await logInAs('13800138000');
  const { orders } = simulator.orderBook();
  const [late, done, ...others] = orders.filter(({ bookedFor }) => !bookedFor).slice(0, 82);
  if (!late || !done) throw new Error('Nobody has ordered.');
  const open = { status: 1001, mealMade: false } as const;
  Object.assign(late, open, { bookedFor: new Date(2027, 0, 4, 23, 50) });
  Object.assign(done, { status: 2002, bookedFor: new Date(2027, 0, 4, 23, 40) });
  for (const order of others) Object.assign(order, open, { bookedFor: new Date(2027, 0, 5, 12) });

  const { rows, start } = createAdvanceOrders();
  const stop = start();
  const { getState } = rows.store;
  while (getState().loading || getState().hasMore) {
    await new Promise((resolve) => setTimeout(resolve, 5));
    await rows.loadMore();
  }
  stop();
  const ids = getState().items.map(({ id }) => id);
  expect(ids[0]).toBe(late.id);
  expect(ids).toEqual(expect.arrayContaining(others.map(({ id }) => id)));
  expect(ids).not.toContain(done.id);
});
