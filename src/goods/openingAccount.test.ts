import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { account } from '../shop/account';
import { createOpeningAccount } from './openingAccount';

const simulator = useSimulator();
const read = async () => {
  const { store, start } = createOpeningAccount();
  const stop = start();
  await account.load();
  stop();
  return store.getState();
};

test('only a refusal of the account means the menu of a usual shop', async () => {
  await logInAs('13800138004');
  simulator.next({ path: PATHS.accountInfo, cut: true });
  expect(await read()).toMatchObject({ isReady: false });
  expect(await read()).toMatchObject({ isReady: true, requestType: '1' });
  simulator.next({ path: PATHS.accountInfo, cut: true });
  expect(await read()).toMatchObject({ isReady: true, requestType: '1' });
  account.clear();
  simulator.next({ path: PATHS.accountInfo, answer: { flag: 0, msg: '店铺不存在' } });
  expect(await read()).toMatchObject({
    isReady: true,
    requestType: '0',
    roles: { businessCode: '10005', isCampusCateringGoods: false },
  });
});
