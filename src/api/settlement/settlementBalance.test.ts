/*
 * Runs the request for one day's settlement against the simulated service, checking both the
 * record read from the queued answer and the fields that were sent. The answer has to be queued
 * before the call that takes it.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { settleDayBalanceInfo } from './settlementBalance';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('the settlement of a day is found however deep it lies', async () => {
  const info = { settleInfo: { openOrderNum: '7', realIncome: '1,000' } };
  const answer = { flag: 1, data: { info }, bean: { businessAmount: 12.5 } };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer });
  expect(await settleDayBalanceInfo({ date: '2027-01-01', sysCode: ' ' })).toMatchObject({
    success: true,
    data: { openOrderNum: 7, incomeAmount: '1000.00', businessAmount: '12.5' },
  });
  expect(simulator.log[0]?.data).toEqual({
    token: expect.any(String),
    date: '20270101',
    supplierId: '1068231',
  });
});

test('a day that brought nothing says so', async () => {
  // Both names hold an income; the zero has to win, as skipping it would yield 5.00.
  const data = { incomeAmount: 0, realIncome: 5 };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer: { flag: 1, data } });
  expect((await settleDayBalanceInfo({ date: '20270101' })).data?.incomeAmount).toBe('0.00');
});
