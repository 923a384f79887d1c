import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { createMonthSettlement } from './monthSettlement';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const path = PATHS.sdHistory;
const APRIL = new Date(2026, 3, 9);
const MAY = new Date(2026, 4, 2);
const bringing = (totalAmount: string) => ({
  flag: 1,
  data: { totalAmount, countBeanList: [{ date: '20260401' }, { date: '2026-04-30' }] },
});

test('a month that cannot be read does not show the money of another', async () => {
  const month = createMonthSettlement();
  simulator.next({ path, answer: bringing('12,000.00') });
  await month.showMonthOf(APRIL);
  expect(month.store.getState().totalAmount).toBe('12000.00');

  simulator.next({ path, answer: { flag: 0, msg: '系统繁忙' }, times: 2 });
  await month.days.loadFromTop();
  expect(month.store.getState().totalAmount).toBe('12000.00');
  expect(month.days.store.getState()).toMatchObject({
    failed: 'top',
    failure: { message: '系统繁忙' },
  });

  await month.showMonthOf(MAY);
  expect(month.store.getState()).toEqual({ month: new Date(2026, 4, 1), settleList: [] });
  expect(month.days.store.getState()).toMatchObject({
    items: [],
    failure: { message: '系统繁忙' },
  });
});

test('a late month changes nothing any more', async () => {
  const month = createMonthSettlement();
  simulator.next({ path, answer: bringing('4.00'), delay: 50 });
  simulator.next({ path, answer: bringing('5.00') });
  const april = month.showMonthOf(APRIL);
  await new Promise((resolve) => setTimeout(resolve, 20));
  await month.showMonthOf(MAY);
  await april;
  expect(month.store.getState().totalAmount).toBe('5.00');
  expect(month.days.store.getState().loading).toBeUndefined();
});

test.each([
  ['as the service lists them', {}, ['20260401', '2026-04-30']],
  ['the latest first', { isLatestFirst: true }, ['2026-04-30', '20260401']],
])('the days of a month stand %s', async (_, options, dates) => {
  const month = createMonthSettlement(options);
  simulator.next({ path, answer: bringing('4.00') });
  await month.showMonthOf(APRIL);
  expect(month.days.store.getState().items.map(({ date }) => date)).toEqual(dates);
});
