import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { setSchoolId } from '../../session/session';
import { createOperationHome } from './operationHome';

const simulator = useSimulator();
const tips = useTips();
beforeEach(async () => {
  await logInAs('13800138000');
  await setSchoolId('3307');
});

const answer = (income_amount: string): ApiResult & { code: number } =>
  ({ code: 0, data: [{ date: '20270102', income_amount }, { date: '20270101' }] }) as never;

test('the days run up to today, and stay when they cannot be read again', async () => {
  const home = createOperationHome();
  simulator.next({ path: PATHS.lastSevenDay, answer: answer('5') });
  await home.loadDays();
  const { days } = home.store.getState();
  expect(days.map(({ date }) => date)).toEqual(['20270101', '20270102']);
  simulator.next({ path: PATHS.lastSevenDay, cut: true });
  await home.loadDays();
  expect(home.store.getState()).toMatchObject({ days, daysFailure: { success: false } });
});

test('the days of all shops never stand under the choice of one, nor the other way round', async () => {
  const home = createOperationHome();
  simulator.next({ path: PATHS.lastSevenDay, answer: answer('5') });
  await home.loadDays();

  simulator.next({ path: PATHS.lastSevenDay, delay: 30, answer: answer('late') });
  const first = home.toggleSummary();
  expect(home.store.getState()).toMatchObject({ isSummary: true, areDaysSummary: false });
  simulator.next({ path: PATHS.lastSevenDay, answer: answer('7') });
  await home.toggleSummary();
  await first;
  expect(home.store.getState()).toMatchObject({ isSummary: false, areDaysSummary: false });
  expect(home.store.getState().days.at(-1)?.income_amount).toBe('7.00');
  expect(tips()).toEqual([]);

  simulator.next({ path: PATHS.lastSevenDay, cut: true });
  await home.toggleSummary();
  expect(home.store.getState()).toMatchObject({ isSummary: false, areDaysSummary: false });
  expect(tips()).toHaveLength(1);
});

test('everything is asked for at once; without a known school the banners wait for the account', async () => {
  let tellAccount = () => {};
  const account = new Promise<void>((resolve) => {
    tellAccount = resolve;
  });
  const asked = () => simulator.log.map(({ path }) => path);
  const home = createOperationHome();
  const loaded = home.load(account);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(asked()).toEqual(
    expect.arrayContaining([PATHS.lastSevenDay, PATHS.categoryInfo, PATHS.adList]),
  );

  await setSchoolId('9');
  tellAccount();
  await loaded;
  expect(simulator.log.at(-1)?.data).toMatchObject({ locationId: '137', schoolId: '9' });
});
