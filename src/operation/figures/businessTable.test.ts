import { dayOf } from '../../../simulator/core/stamp';
import { orderBookOf } from '../../../simulator/orders/orderBook';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import {
  supplierGoods,
  supplierRefundGoods,
  supplierRefundSummary,
} from '../../api/statistics/businessStatistics';
import { PATHS } from '../../net/paths';
import { createBusinessTable } from './businessTable';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

async function openTable() {
  const table = createBusinessTable({
    fetch: supplierRefundGoods,
    contentOf: ({ date }) => date,
    sumUp: supplierRefundSummary,
  });
  table.load('10005');
  await allAnswered();
  return table;
}

test('the refunds of some days are gone when those of others cannot be read', async () => {
  const table = await openTable();
  expect(table.rows.store.getState().items.length).toBeGreaterThan(0);
  expect(table.sum.store.getState().data).toBeDefined();

  const busy = { flag: 0, msg: '系统繁忙' };
  simulator.next({ path: PATHS.supplierRefundGoods, answer: busy });
  simulator.next({ path: PATHS.supplierRefundSummaryGoods, answer: busy });
  table.pick('start', '2026-01-01');
  expect(table.rows.store.getState().items.length).toBeGreaterThan(0);
  table.query();
  await allAnswered();
  expect(table.rows.store.getState()).toMatchObject({
    items: [],
    failure: { message: '系统繁忙' },
  });
  expect(table.sum.store.getState().data).toBeUndefined();
});

test('only other days in their order are asked for', async () => {
  const table = await openTable();
  const { length } = simulator.log;
  table.query();
  table.pick('start', '2099-01-01');
  table.query();
  await allAnswered();
  expect(tips()).toEqual(['开始日期不能大于结束日期']);
  expect(simulator.log).toHaveLength(length);
});

test('each dish of each day is there once, also while the shop sells new ones', async () => {
  const book = orderBookOf(simulator.world.at());
  const day = dayOf(simulator.world.now());
  const [order] = book.paidBetween(day, day);
  const [line] = order?.goods ?? [];
  if (!order || !line) throw new Error('Nothing was sold today.');
  const table = createBusinessTable({
    fetch: supplierGoods,
    contentOf: ({ date, goods_name }) => `${date} ${goods_name}`,
  });
  table.load('10005');
  await allAnswered();
  const { rows } = table;
  for (let sold = 1; rows.store.getState().hasMore && sold < 30; sold += 1) {
    order.goods.push({ ...line, name: `新菜${sold}` });
    await rows.loadMore();
  }
  const { items } = rows.store.getState();
  const named = items.map(({ row }) => `${row.date} ${row.goods_name}`);
  expect(new Set(named).size).toBe(named.length);
  const days = new Set(items.map(({ row }) => row.date));
  expect(days.size).toBeGreaterThan(5);
  expect(rows.store.getState().hasMore).toBe(false);
});
