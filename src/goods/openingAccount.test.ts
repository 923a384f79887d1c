import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { createOpeningAccount } from './openingAccount';

const simulator = useSimulator();
const read = async () => {
  const { store, start } = createOpeningAccount();
  const isRead = new Promise((resolve) => store.subscribe(resolve));
  start();
  await isRead;
  return store.getState();
};

test('a merchant of whom nothing can be read has the menu of a usual shop', async () => {
  await logInAs('13800138004');
  expect(await read()).toMatchObject({ isReady: true, requestType: '1' });
  simulator.next({ path: PATHS.accountInfo, cut: true });
  expect(await read()).toMatchObject({
    isReady: true,
    requestType: '0',
    roles: { businessCode: '10005', isCampusCateringGoods: false },
  });
});
