import { storage } from '../../test/storage';
import { getSecret } from '../platform/secretStore';
import { setOnboardingSettleMp } from './applicant';
import { getStoredPrinterBrandId, savePrinterPreferencesAfterSubmit } from './printerPreferences';
import * as session from './session';

beforeEach(() => storage.clear());

test('the token lives in the protected store only', async () => {
  await session.setToken('secret');
  expect(await session.getToken()).toBe('secret');
  expect(await getSecret('@qiv_token')).toBe('secret');
  expect(await storage.getAllKeys()).toEqual([]);
});

test('an absent token is stored as the empty text', async () => {
  await session.setToken(undefined);
  expect(await session.getToken()).toBe('');
});

test('a blank business code is removed, another one trimmed', async () => {
  await session.setBusinessCode(' 10005 ');
  expect(await session.getBusinessCode()).toBe('10005');
  await session.setBusinessCode('  ');
  expect(await session.getBusinessCode()).toBeUndefined();
});

test('a logout forgets the login and the printer, and nothing else', async () => {
  await session.setToken('secret');
  await session.setShopId(12);
  await session.beginLogout();
  const printer = { brandId: '2', copies: '1', machineNo: '7', secret: 'key', remarkLength: '' };
  await savePrinterPreferencesAfterSubmit(printer);
  await storage.setMany({ Domaintype: '1', '@qiv_privacy_consent_agreed_v2': '1' });
  await setOnboardingSettleMp('13800138000');

  await session.clearAuth();

  expect(await session.getToken()).toBeUndefined();
  expect(await session.isLogoutUnderWay()).toBe(false);
  expect(await getStoredPrinterBrandId()).toBe('');
  expect((await storage.getAllKeys()).sort()).toEqual([
    '@qiv_privacy_consent_agreed_v2',
    'Domaintype',
    'merchant_onboarding_settle_mp_v1',
    'merchant_onboarding_settle_state_v2',
  ]);
});
