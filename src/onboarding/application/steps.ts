import type {
  MerchantSettleLoginResume,
  SettleInfoDraft,
  SettleStage,
} from '../../api/application/application';
import { isCnMobile11 } from '../../util/text';
import { pickStr } from './draft';

/** The pages of an application, in the order in which a new applicant meets them. */
const STEP_ORDER = [
  'entity',
  'store',
  'qualification',
  'aiReview',
  'realname',
  'dec_step1',
  'dec_step2',
  'dec_step3_printer',
] as const;

/** "auditStatus" tells who comes back what the platform's review has said. */
export type OnboardingStepId = (typeof STEP_ORDER)[number] | 'auditStatus';

/** How many steps the progress cards count. */
export const STEP_TOTAL = 4;

/** What leads to a step, once it is known who applies. */
export function stackAfterEntityVerified(target: OnboardingStepId): OnboardingStepId[] {
  const steps: OnboardingStepId[] = STEP_ORDER.slice(1);
  return steps.slice(0, Math.max(steps.indexOf(target), 0) + 1);
}

/** Where an application stands that has left the first step; nowhere once it is settled. */
export function navigationStackForPostEntitySettleStage(
  stage: SettleStage | null,
): OnboardingStepId[] | undefined {
  switch (stage) {
    case 1:
      return ['store'];
    case 2:
      return ['store', 'qualification'];
    case 3:
      return ['store', 'qualification', 'auditStatus'];
    case 4:
      return ['store', 'qualification', 'aiReview', 'realname'];
    default:
      return undefined;
  }
}

export function loggedInResumeInitialStack(stage: SettleStage): OnboardingStepId[] {
  return navigationStackForPostEntitySettleStage(stage) ?? ['entity'];
}

/** The step after the last one that was saved, for an application of which no stage is known. */
export function inferFarthestFromSettleInfoDraft(
  draft: SettleInfoDraft | null | undefined,
): OnboardingStepId {
  const found = SAVED_BY.find(([, keys]) => pickStr(draft, ...keys));
  return found?.[0] ?? 'entity';
}

const SAVED_BY: [OnboardingStepId, string[]][] = [
  ['aiReview', ['license_list', 'licenseList', 'food_license_list', 'foodLicenseList']],
  [
    'qualification',
    [
      ...['shop_name', 'shopName', 'address', 'shop_addr', 'shopAddr'],
      ...['service_tel', 'serviceTel', 'pic_list', 'picList'],
    ],
  ],
  ['store', ['contact_name', 'contactName', 'contact', 'mp', 'mobile', 'phone']],
];

export interface Beginning {
  /** The application to go on with, if there is one. */
  loggedInResume?: MerchantSettleLoginResume | null;
  /** The applicant is known, so that no code is asked for. */
  skipEntityCaptcha?: boolean;
  /** A settled application is opened to be changed. */
  treatStage5AsContinueEditing?: boolean;
  /** Goes on where the application stands. */
  resumeStageNavigationFromLogin?: boolean;
}

/** The steps with which the wizard opens, the shown one last. None: the application is through. */
export function firstStack({
  loggedInResume,
  skipEntityCaptcha = false,
  treatStage5AsContinueEditing = false,
  resumeStageNavigationFromLogin = true,
}: Beginning): OnboardingStepId[] {
  if (!loggedInResume) return ['entity'];
  const { mp, stage } = loggedInResume;
  if (stage === 5 && treatStage5AsContinueEditing) return ['store'];
  if (!resumeStageNavigationFromLogin) {
    return skipEntityCaptcha && isCnMobile11(mp) ? ['store'] : ['entity'];
  }
  if (stage === 5 && isCnMobile11(mp)) return [];
  return loggedInResumeInitialStack(stage);
}
