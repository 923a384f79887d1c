import { getItem, removeItems, setItem } from '../platform/keyValueStore';
import { createSerialQueue } from '../util/serialQueue';
import { textOf } from '../util/text';

const MOBILE = 'merchant_onboarding_settle_mp_v1';
const STATE = 'merchant_onboarding_settle_state_v2';

/** How far the application for a shop got on this phone. */
export interface OnboardingSettleState {
  mp: string;
  farthestScreen: string;
  settleType?: unknown;
  aiSmartAuditPassed?: boolean;
}

const queue = createSerialQueue();

/** The mobile number with which a new merchant applies for a shop. */
export async function getOnboardingSettleMp(): Promise<string | undefined> {
  const state = await getOnboardingSettleState();
  return textOf(state?.mp).trim() || (await storedMobile()) || undefined;
}

/** Records the applicant. Another one than before starts at the store's own step. */
export function setOnboardingSettleMp(mobile: string): Promise<void> {
  const mp = mobile.trim();
  return queue(async () => {
    const previous = await getOnboardingSettleMp();
    const isAnother = previous && previous !== mp;
    const anew = { farthestScreen: 'store', aiSmartAuditPassed: false };
    await patchOnboardingSettleState({ mp, ...(isAnother && anew) });
  });
}

export function clearOnboardingSettleMp(): Promise<void> {
  return queue(clear);
}

/** Whoever logs in does not take over the application of somebody else. Returns whether it is theirs. */
export function forgetOtherApplicant(mobile: string): Promise<boolean> {
  return queue(async () => {
    const isTheirs = (await getOnboardingSettleMp()) === mobile.trim();
    if (!isTheirs) await clear();
    return isTheirs;
  });
}

function clear(): Promise<void> {
  return removeItems([MOBILE, STATE]);
}

export async function getOnboardingSettleState(): Promise<OnboardingSettleState | undefined> {
  const text = await getItem(STATE);
  if (text) return parseState(text);
  const mp = await storedMobile();
  return mp ? { mp, farthestScreen: 'store' } : undefined;
}

export async function setOnboardingSettleState(state: OnboardingSettleState): Promise<void> {
  const farthestScreen = knownScreen(state.farthestScreen);
  await setItem(STATE, JSON.stringify({ ...state, farthestScreen }));
  const mobile = state.mp.trim();
  if (mobile) await setItem(MOBILE, mobile);
}

export async function patchOnboardingSettleState(
  patch: Partial<OnboardingSettleState>,
): Promise<void> {
  const stored = await getOnboardingSettleState();
  await setOnboardingSettleState({
    ...stored,
    ...patch,
    mp: textOf(patch.mp).trim() || textOf(stored?.mp),
    farthestScreen: patch.farthestScreen ?? stored?.farthestScreen ?? '',
  });
}

async function storedMobile(): Promise<string> {
  return textOf(await getItem(MOBILE)).trim();
}

function parseState(text: string): OnboardingSettleState | undefined {
  try {
    const state: OnboardingSettleState | null = JSON.parse(text);
    if (typeof state !== 'object' || state === null) return undefined;
    return state.farthestScreen === 'pickType' ? { ...state, farthestScreen: 'entity' } : state;
  } catch {
    return undefined;
  }
}

/** The wizard once began with choosing a type; it now begins with the entity. */
function knownScreen(screen: string): string {
  const name = screen.trim();
  return name === '' || name === 'pickType' ? 'entity' : name;
}
