import { getItem, removeItem, setItem } from '../platform/keyValueStore';
import { createSerialQueue } from '../util/serialQueue';

const KEY = 'store_opening_progress_v1';

/** What a new merchant has still to do before the store can trade. */
export interface StoreOpeningMilestones {
  settleMaterials: boolean;
  storeDecoration: boolean;
  goods: boolean;
  settlement: boolean;
  delivery: boolean;
}

export interface StoreOpeningProgress extends StoreOpeningMilestones {
  onboardingHubDismissed: boolean;
  /** When the settle-in chain was completed, in milliseconds. */
  openingFlowCompletedAt?: number;
}

const MILESTONES = [
  'settleMaterials',
  'storeDecoration',
  'goods',
  'settlement',
  'delivery',
] as const;

const NOTHING_DONE: StoreOpeningProgress = {
  settleMaterials: false,
  storeDecoration: false,
  goods: false,
  settlement: false,
  delivery: false,
  onboardingHubDismissed: false,
};

const queue = createSerialQueue();

export async function getStoreOpeningProgress(): Promise<StoreOpeningProgress> {
  const text = await getItem(KEY);
  try {
    return { ...NOTHING_DONE, ...JSON.parse(text || '{}') };
  } catch {
    return { ...NOTHING_DONE };
  }
}

export function setStoreOpeningProgress(progress: StoreOpeningProgress): Promise<void> {
  return queue(() => write(progress));
}

/** Never fails: a phone whose store is full forgets it, and the platform knows it, too. */
export function patchStoreOpeningProgress(fields: Partial<StoreOpeningProgress>): Promise<void> {
  return queue(async () => write({ ...(await getStoreOpeningProgress()), ...fields })).catch(
    () => {},
  );
}

/** The application is through: from now on the store-opening hub guides the merchant. */
export function applyOnboardingDecorationChainCompleted(): Promise<void> {
  return patchStoreOpeningProgress({
    settleMaterials: true,
    storeDecoration: true,
    openingFlowCompletedAt: Date.now(),
    onboardingHubDismissed: false,
  });
}

export function resetStoreOpeningProgressForNewMerchant(): Promise<void> {
  return queue(() => removeItem(KEY));
}

export function countDone(progress: StoreOpeningMilestones): number {
  return MILESTONES.filter((milestone) => progress[milestone]).length;
}

export function openingProgressPercent(progress: StoreOpeningMilestones): number {
  return Math.round((countDone(progress) / MILESTONES.length) * 100);
}

function write(progress: StoreOpeningProgress): Promise<void> {
  return setItem(KEY, JSON.stringify(progress));
}
