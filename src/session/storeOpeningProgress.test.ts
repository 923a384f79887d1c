import { setItem } from '../platform/keyValueStore';
import {
  applyOnboardingDecorationChainCompleted,
  countDone,
  getStoreOpeningProgress,
  openingProgressPercent,
  patchStoreOpeningProgress,
  resetStoreOpeningProgressForNewMerchant,
} from './storeOpeningProgress';

beforeEach(resetStoreOpeningProgressForNewMerchant);

test.each([
  ['', 0],
  ['{', 0],
  ['{"goods":true}', 1],
])('the stored text %j has %i milestones done', async (stored, done) => {
  await setItem('store_opening_progress_v1', stored);
  const progress = await getStoreOpeningProgress();
  expect(countDone(progress)).toBe(done);
  expect(progress).toMatchObject({ delivery: false, onboardingHubDismissed: false });
});

test('milestones reached at the same moment all count', async () => {
  await Promise.all([
    patchStoreOpeningProgress({ goods: true, onboardingHubDismissed: true }),
    patchStoreOpeningProgress({ settlement: true }),
    applyOnboardingDecorationChainCompleted(),
  ]);
  const progress = await getStoreOpeningProgress();
  expect(openingProgressPercent(progress)).toBe(80);
  expect(progress.onboardingHubDismissed).toBe(false);
  expect(progress.openingFlowCompletedAt).toBeGreaterThan(0);
});
