import { getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { logInAccepted } from '../api/application/acceptedLogin';
import {
  type MerchantSettleLoginResume as Application,
  buildMerchantSettleLoginResumeFromInfoResult,
  postMerchantSettleInfo,
} from '../api/application/application';
import { parseMerchantSettleAuditStatusFromPayload } from '../api/application/auditAnswer';
import type { ApiResult } from '../net/answer';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../net/currentShop';
import {
  clearOnboardingSettleMp,
  getOnboardingSettleMp,
  setOnboardingSettleMp,
} from '../session/applicant';
import type { HubSource, StandaloneFlow } from '../session/navigationBus';
import { person } from '../session/person';
import { getShopId, getToken } from '../session/session';
import { countDone, getStoreOpeningProgress } from '../session/storeOpeningProgress';
import { isCnMobile11 } from '../util/text';

/**
 * Where a person stands on the way from a phone number to an open shop. What fills the screen follows from
 * it, and from nothing else.
 */
export type Where =
  | { at: 'waiting'; label: string }
  | { at: 'login' | 'sms' | 'forgot' | 'guide' }
  /** With `resume` it goes on, else it is a new one. */
  | { at: 'application'; resume?: Application; settleType?: SettleType }
  /** 开店进度 alone: there is no shop yet, or the application still needs them. A task may lie over it. */
  | { at: 'opening'; hub: Hub; flow?: StandaloneFlow }
  | { at: 'shop'; hub?: Hub }
  /** Nobody tells whether there is a shop, or how far the application for one has come. */
  | { at: 'unanswered' };

/** 2: a merchant from the open-a-shop guide; 6: a service provider. */
export type SettleType = 2 | 6;

/** 开店进度: for whom it shows, where that is known, and where going back leads. */
export interface Hub {
  mp?: string;
  source: HubSource;
  /** They have just passed the face check here. The platform may not know yet, so this counts more. */
  isVerified?: boolean;
}

/** Who is asked about. Without a mobile it is the stored one with which they may have applied for a shop. */
export interface Person extends Partial<Hub> {
  /** Proves that the mobile is theirs. */
  smsCode?: string;
}

const OPENING_TASKS = 5;
const REVIEW = 3;
const FACE_CHECK = 4;
const SETTLED = 5;

/**
 * Works out where a person stands: from their login with its shop, and from how far an application of theirs has
 * come. Undefined: by now the app is somebody else's.
 */
export async function whereIs(someone: Person): Promise<Where | undefined> {
  const { smsCode, isVerified } = someone;
  const isSamePerson = person.watch();
  const mp = someone.mp ?? (await storedApplicant());
  // Until it is known to be through, each start asks for it.
  if (mp && isCnMobile11(mp)) await setOnboardingSettleMp(mp).catch(() => {});
  // While somebody applied their login may have expired.
  const isAtWork = !isVerified && (await hasOpenShop());
  const shop = isAtWork ? undefined : findShop(mp);
  const application = await fetchApplication(mp, smsCode);
  if (!isSamePerson()) return undefined;
  if (application && application.stage < SETTLED && !isVerified) {
    return { at: 'application', resume: application };
  }

  let account = await shop;
  if (application && account?.kind === 'loginExpired' && isSamePerson()) {
    await logInAccepted(application.mp);
    account = await getAccountInfo();
  }
  if (!isSamePerson()) return undefined;
  if (account?.kind === 'loginExpired') {
    return { at: application === undefined ? 'unanswered' : 'login' };
  }

  if (await hasOpenShop()) {
    if (application !== undefined) await clearOnboardingSettleMp().catch(() => {});
    // A login always leads a new merchant to the tasks of opening, a later start only while there is one left.
    return application && someone.mp ? { at: 'shop', hub: { mp, source: 'main' } } : openShop(mp);
  }
  // The first page of the decoration makes their shop. Each way out of 开店进度 looks for it anew.
  if (application && account?.kind !== 'noAnswer') {
    return { at: 'opening', hub: { mp, isVerified, source: 'main' } };
  }
  if (application === null && account?.success) {
    const mobile = mp ?? account.data.mp ?? '';
    return { at: 'application', resume: { mp: mobile, stage: 0, infoDraft: { mp: mobile } } };
  }
  return { at: 'unanswered' };
}

/** Whoever is logged in and has a shop can work there, whatever becomes of an application. */
export async function hasOpenShop(): Promise<boolean> {
  return Boolean((await getToken()) && (await getShopId()));
}

/** Their shop. A new merchant is led through the tasks of opening, unless they said that they had enough. */
export async function openShop(mp?: string): Promise<Where> {
  const progress = await getStoreOpeningProgress();
  const { openingFlowCompletedAt, onboardingHubDismissed } = progress;
  const isOpening = !!openingFlowCompletedAt && !onboardingHubDismissed;
  const hasTasksLeft = isOpening && countDone(progress) < OPENING_TASKS;
  return { at: 'shop', hub: hasTasksLeft ? { mp, source: 'main' } : undefined };
}

/**
 * Looks for the shop of who has none stored, and stores it: the account may name it, or what is known of its
 * decoration. Answers the account.
 */
async function findShop(mp?: string): Promise<ApiResult<AccountInfo>> {
  const [account] = await Promise.all([
    getAccountInfo(''),
    mp && rememberShopOf(postMerchantSettleDecorateInfo(mp)),
  ]);
  return account;
}

/** Who has no login must first prove that the mobile is theirs. */
async function storedApplicant(): Promise<string | undefined> {
  return (await getToken()) ? getOnboardingSettleMp() : undefined;
}

/**
 * How far somebody's application has come. Null: there is none. Undefined: nobody told. A refusal tells as little
 * as a lost answer, and may be about the code, which is good for one question: so it is asked once more, without.
 */
async function fetchApplication(
  mp = '',
  smsCode?: string,
): Promise<Application | null | undefined> {
  if (!isCnMobile11(mp)) return null;
  const first = await postMerchantSettleInfo(mp, smsCode);
  const answer = first.success ? first : await postMerchantSettleInfo(mp);
  if (!answer.success) return undefined;
  const found = buildMerchantSettleLoginResumeFromInfoResult(mp, answer);
  return found?.stage === SETTLED && isRejected(found) ? { ...found, stage: REVIEW } : found;
}

/** Why the shop stays closed for now. */
export function settleResumeBlockTip(application: Application): string {
  const { stage } = application;
  if (stage === REVIEW && isRejected(application)) {
    return '入驻审核未通过，请先修改资质后再进入店铺';
  }
  if (stage === FACE_CHECK) return '请先完成人脸认证后再进入店铺';
  return '请先完成入驻流程后再进入店铺';
}

function isRejected({ infoDraft }: Application): boolean {
  return parseMerchantSettleAuditStatusFromPayload(infoDraft) === 2;
}
