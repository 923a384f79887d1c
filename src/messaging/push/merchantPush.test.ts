import { phonesOf } from '../../../simulator/push/phones';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import * as pushModule from '../../platform/pushModule';
import { clearAuth, setShopId } from '../../session/session';
import {
  acceptPushToken,
  disconnectMerchantPushBeforeLogout,
  syncMerchantPushRegistration,
} from './merchantPush';

const simulator = useSimulator();
const cached = jest.spyOn(pushModule, 'getCachedPushTokens');
const phones = () => Object.fromEntries(phonesOf(simulator));

beforeEach(() => cached.mockResolvedValue({}));

test('a token waits for a login, follows the shop, and is taken back at the logout', async () => {
  // The phone keeps the tokens that other tests gave it.
  const callsOfMi = () => simulator.log.filter(({ data }) => data.device_token === 'mi');
  await acceptPushToken({ token: 'mi', brandType: 0, deviceType: 5 });
  expect(simulator.log).toEqual([]);

  await logInAs('13800138000');
  await syncMerchantPushRegistration();
  expect(phones().mi).toBe(1068231);
  expect(callsOfMi()[0]?.data).toMatchObject({ brand_type: 0, device_type: 5 });

  await setShopId('1068232');
  await syncMerchantPushRegistration();
  expect(phones().mi).toBe(1068232);

  await disconnectMerchantPushBeforeLogout();
  expect(phones()).toEqual({});
  await clearAuth();
  await disconnectMerchantPushBeforeLogout();
  await syncMerchantPushRegistration();
  expect(callsOfMi()).toHaveLength(3);
});

test.each<[tokens: object, sent: object]>([
  [{ vendorToken: 'a', isMiui: true }, { a: 0 }],
  [{ vendorToken: 'b', isEmui: true, brandTypeHint: -1 }, { b: 1 }],
  [{ vendorToken: 'c', brandTypeHint: 7 }, { c: 7 }],
  [{ vendorToken: 'nobody knows whose', getuiToken: 'd' }, { d: 2 }],
])('the tokens %j are registered with their brand', async (tokens, sent) => {
  await logInAs('13800138000');
  cached.mockResolvedValue(tokens);
  await syncMerchantPushRegistration();
  const brands = simulator.log.map(({ data }) => [data.device_token, data.brand_type]);
  expect(Object.fromEntries(brands)).toMatchObject(sent);
  expect(JSON.stringify(brands)).not.toContain('nobody');
});

test.each([
  [0, 0],
  [50, 0],
  [0, 50],
])('no registration comes after the logout that it races', async (delay, kitDelay) => {
  await logInAs('13800138000');
  const tokens = { vendorToken: 'mi', isMiui: true };
  cached.mockResolvedValue(tokens);
  cached.mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, kitDelay, tokens)));
  simulator.next({ path: PATHS.pushDevice, delay, times: 2 });
  const sync = syncMerchantPushRegistration();
  if (delay) await new Promise((resolve) => setTimeout(resolve, delay / 2));
  await disconnectMerchantPushBeforeLogout();
  await sync;
  expect(simulator.log.at(-1)?.method).toBe('DELETE');
  expect(phones()).toEqual({});
});
