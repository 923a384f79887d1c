import { logInAs, useSimulator } from '../../test/simulator';
import { disconnectMerchantPushBeforeLogout } from '../messaging/push/merchantPush';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { getShopId, getToken } from '../session/session';
import { performLogout } from './performLogout';

jest.mock('../messaging/push/merchantPush');

useSimulator();

test('a logout forgets the session and the applicant, whatever fails on the way', async () => {
  await logInAs('13800138000');
  await setOnboardingSettleMp('13800138013');
  let tokenSeenByPush: string | undefined;
  jest.mocked(disconnectMerchantPushBeforeLogout).mockImplementation(async () => {
    tokenSeenByPush = await getToken();
    throw new Error('The push service is out of reach');
  });

  await performLogout();
  expect(tokenSeenByPush).toBeTruthy();
  expect(await getToken()).toBeUndefined();
  expect(await getShopId()).toBeUndefined();
  expect(await getOnboardingSettleMp()).toBeUndefined();
});
