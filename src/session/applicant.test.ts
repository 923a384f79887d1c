import { storage } from '../../test/storage';
import {
  clearOnboardingSettleMp,
  forgetOtherApplicant,
  getOnboardingSettleMp,
  getOnboardingSettleState,
  setOnboardingSettleMp,
  setOnboardingSettleState,
} from './applicant';

const MOBILE = 'merchant_onboarding_settle_mp_v1';
const STATE = 'merchant_onboarding_settle_state_v2';
const mp = '13800138000';

beforeEach(() => storage.clear());

test.each([
  ['nothing', {}, undefined, undefined],
  ['the mobile alone', { [MOBILE]: ` ${mp} ` }, mp, { mp, farthestScreen: 'store' }],
  ['a broken state', { [MOBILE]: mp, [STATE]: '{' }, mp, undefined],
  [
    'a state of the older wizard',
    { [STATE]: JSON.stringify({ mp, farthestScreen: 'pickType' }) },
    mp,
    { mp, farthestScreen: 'entity' },
  ],
])('reads %s', async (_, stored, mobile, state) => {
  await storage.setMany(stored as Record<string, string>);
  expect(await getOnboardingSettleMp()).toBe(mobile);
  expect(await getOnboardingSettleState()).toEqual(state);
});

test('the same applicant keeps the progress, another one starts at the store', async () => {
  const state = { mp, farthestScreen: 'sign', settleType: 2, aiSmartAuditPassed: true };
  await setOnboardingSettleState(state);
  await setOnboardingSettleMp(` ${mp} `);
  expect(await getOnboardingSettleState()).toEqual(state);

  await setOnboardingSettleMp('13900139000');
  expect(await getOnboardingSettleState()).toEqual({
    mp: '13900139000',
    farthestScreen: 'store',
    settleType: 2,
    aiSmartAuditPassed: false,
  });
});

test('an empty mobile changes no applicant', async () => {
  await setOnboardingSettleMp(mp);
  await setOnboardingSettleMp('  ');
  expect(await getOnboardingSettleMp()).toBe(mp);
});

test('who is recorded while somebody else is forgotten stays', async () => {
  await setOnboardingSettleMp('13900139000');
  await Promise.all([forgetOtherApplicant(mp), setOnboardingSettleMp(mp)]);
  expect(await getOnboardingSettleMp()).toBe(mp);
  await clearOnboardingSettleMp();
  expect(await storage.getAllKeys()).toEqual([]);
});
