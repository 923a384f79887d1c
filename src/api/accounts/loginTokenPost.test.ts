import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setShopId, setToken } from '../../session/session';
import { apiPostUserMerchantPhpWithLoginToken } from './loginTokenPost';

const simulator = useSimulator();

test('the login travels inside the data, and nothing travels without one', async () => {
  await setToken(' ');
  expect(await apiPostUserMerchantPhpWithLoginToken(PATHS.getBank, {})).toMatchObject({
    success: false,
    message: '请先登录',
  });
  expect(simulator.log).toEqual([]);

  await setToken(' t ');
  await setShopId('7');
  simulator.next({ path: PATHS.getBank, answer: { code: 0, value: [1] } });
  expect(await apiPostUserMerchantPhpWithLoginToken(PATHS.getBank, { name: 'x' })).toEqual({
    success: true,
    data: [1],
  });
  expect(simulator.log[0]?.data).toEqual({ login_token: 't', name: 'x' });
});
