import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setBusinessCode } from '../../session/session';
import { sdHistory, sdToday } from './settleFigures';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const MAY = { start_date: '20260501', end_date: '20260531' };

test('today is asked with the code given, else with the stored one', async () => {
  await sdToday({ sysCode: ' 10001 ' });
  await sdToday({ sysCode: ' ' });
  await setBusinessCode('');
  await sdToday();
  const asked = simulator.log.filter(({ path }) => path === PATHS.sdToday);
  expect(asked.map(({ data }) => data.sysCode)).toEqual(['10001', '10005', '10005']);
  expect(asked[0]?.data).toMatchObject({ supplierId: '1068231' });
});

test('a dash deeper in the answer does not cover the income above it', async () => {
  const data = { todayIncome: 15, data: { todayIncome: '-' } };
  simulator.next({ path: PATHS.sdToday, answer: { flag: 1, data } });
  expect(await sdToday()).toMatchObject({ success: true, data: { todayIncome: '15.00' } });
});

test.each([
  ['nothing went back', { orderAmount: 88 }, '88.00'],
  ['all went back', { orderAmount: 88, refundAmount: '88.00' }, '0.00'],
  ['nothing was sold', { orderAmount: '0' }, '0.00'],
  ['more went back than was sold', { orderAmount: 88, todayIncome: '-2.00' }, '-2.00'],
])('the income of a day on which %s', async (_, day, income) => {
  const countBeanList = [{ date: '20260501', todayIncome: '0.00', ...day }];
  simulator.next({ path: PATHS.sdHistory, answer: { flag: 1, data: { countBeanList } } });
  const { data } = await sdHistory(MAY);
  expect(data?.days).toEqual([expect.objectContaining({ todayIncome: income })]);
});

test.each([
  [{ billStatus: 1, statusDes: '待结算' }, '已结算'],
  [{ billStatus: 0 }, '待结算'],
  [{ billStatus: 3, status_desc: '处理中' }, '处理中'],
  [{}, undefined],
])('a day with %j reads %p', async (status, statusDes) => {
  simulator.next({ path: PATHS.sdHistory, answer: { flag: 1, data: [status] } });
  const { data } = await sdHistory(MAY);
  expect(data?.days[0]?.statusDes).toBe(statusDes);
});
