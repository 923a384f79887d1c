import { waitFor } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { act } from '../ui/act';
import { account, accountHas } from './account';

const simulator = useSimulator();

test('a shop whose category is not told never gets that of another', async () => {
  await logInAs('13800138000');
  const former = await account.load();
  const { manage_category_id, manage_category_name, ...untold } = former ?? {};
  expect(manage_category_name).toBeTruthy();
  const data = { ...untold, shop_id: '7' };
  simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data } });
  expect((await account.load())?.manage_category_name).toBeUndefined();
});

test('an account that was asked for before a change is asked for anew after it', async () => {
  await logInAs('13800138000');
  const data = await account.load();
  simulator.next({ path: PATHS.accountInfo, delay: 300, answer: { code: 0, data } });
  void account.load();
  const send = async () => {
    await waitFor(() => expect(simulator.log).toHaveLength(2));
    simulator.world.at().shop.name = '二食堂';
    return { success: true as const };
  };
  await act({ on: 'shop text', send, refused: '保存失败' });
  expect(await account.load()).toMatchObject({ shop_name: '二食堂' });

  simulator.next({ path: PATHS.accountInfo, delay: 300, answer: { code: 0, data } });
  void account.load();
  await waitFor(() => expect(simulator.log).toHaveLength(4));
  expect(await accountHas((shop) => shop.shop_name === '二食堂')).toBe(true);
});
