import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { ordersChanged } from '../session/appEvents';
import { createOperationTab } from './operationTab';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));
afterEach(() => void jest.useRealTimers());

test('while orders keep coming in, only the days in sight are loaded anew, and once a moment', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  const tab = createOperationTab();
  const stop = tab.followOrders();
  for (let order = 0; order < 29; order += 1) {
    ordersChanged.emit();
    await jest.advanceTimersByTimeAsync(100);
  }
  tab.openPanel('取餐大屏');
  await jest.advanceTimersByTimeAsync(10_000);
  stop();
  expect(simulator.log.map(({ path }) => path)).toEqual(Array(3).fill(PATHS.lastSevenDay));
});

test('where the clock of the phone runs ahead, the new day shows once the service has begun it, too', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 23, 59, 30) });
  simulator.setNow(new Date(2027, 0, 4, 23, 59, 10));
  const tab = createOperationTab();
  const stop = tab.followOrders();
  await jest.advanceTimersByTimeAsync(100_000);
  stop();
  expect(tab.home.store.getState().days.at(-1)?.date).toBe('20270105');
});
