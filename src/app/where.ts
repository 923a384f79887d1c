import { getAccountInfo } from '../api/accounts/account';
import {
  type MerchantSettleLoginResume as Application,
  buildMerchantSettleLoginResumeFromInfoResult,
  postMerchantSettleInfo,
} from '../api/application/application';
import { parseMerchantSettleAuditStatusFromPayload } from '../api/application/auditAnswer';
import type { HubSource, StandaloneFlow } from '../session/navigationBus';
import { getShopId, getToken } from '../session/session';
import { countDone, getStoreOpeningProgress } from '../session/storeOpeningProgress';
import type { Patience } from '../util/atMost';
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
  /** 开店进度 alone: there is no shop yet, or none to which one may go. A task may lie over it. */
  | { at: 'opening'; hub: Hub; flow?: StandaloneFlow }
  | { at: 'shop'; hub?: Hub }
  /** Nobody tells whether there is a shop, or how far the application for one has come. */
  | { at: 'unanswered'; mp?: string };

/** 2: a merchant from the open-a-shop guide; 6: a service provider. */
export type SettleType = 2 | 6;

/** 开店进度: for whom it shows, where that is known, and where going back leads. */
export interface Hub {
  mp?: string;
  source: HubSource;
  /** They have just passed the face check here. The platform may not know yet, so this counts more. */
  isVerified?: boolean;
}

export interface Findings extends Partial<Hub> {
  /** Null: there is none. Undefined: nobody told. */
  application: Application | null | undefined;
}

/** So long does somebody wait to hear of an application that they may not even have. */
export const LOOK_MS = 5000;

/** Who asks again does wait for something: on a slow line its four answers take longer than that. */
export const LOOK_AGAIN_MS = 10_000;

const OPENING_TASKS = 5;
const REJECTED = 2;
const FACE_CHECK = 4;
const SETTLED = 5;

/** Works out where a person stands: from what is stored, and from how far their application has come. */
export async function whereIs(
  { mp, application, isVerified }: Findings,
  patience: Patience,
): Promise<Where> {
  if (application && isUnfinished(application) && !(isVerified && isAccepted(application))) {
    return { at: 'application', resume: application };
  }
  const hub: Hub = { mp, isVerified, source: 'main' };
  const isLoggedIn = Boolean(await getToken());
  // That no shop is stored does not mean that there is none: the account tells, and stores it.
  const account = isLoggedIn && !(await getShopId()) ? await patience(getAccountInfo()) : undefined;

  if (isLoggedIn && (await getShopId())) {
    const isOpening = await hasTasksLeft(Boolean(application)).catch(() => false);
    return { at: 'shop', hub: isOpening ? hub : undefined };
  }
  if (account?.kind === 'loginExpired') return { at: 'login' };
  if (!isLoggedIn && application !== undefined) return { at: 'login' };
  const isTold = account !== undefined && account.kind !== 'noAnswer';
  // The first page of the decoration makes their shop. Each way out of 开店进度 looks for it anew.
  if (application && (isTold || isVerified)) return { at: 'opening', hub };
  if (account?.success && application === null) {
    const mobile = mp ?? account.data.mp ?? '';
    return { at: 'application', resume: { mp: mobile, stage: 0, infoDraft: { mp: mobile } } };
  }
  return { at: 'unanswered', mp };
}

/** Whether a new merchant is led through the tasks of opening. They may have said that they had enough. */
async function hasTasksLeft(isSettled: boolean): Promise<boolean> {
  const progress = await getStoreOpeningProgress();
  const isOpening = isSettled || Boolean(progress.openingFlowCompletedAt);
  return isOpening && countDone(progress) < OPENING_TASKS && !progress.onboardingHubDismissed;
}

/**
 * How far somebody's application has come. A refusal tells as little as a lost answer, and may be about the
 * code, which is good for one question: so it is asked once more, without it.
 */
export async function fetchApplication(
  mp = '',
  smsCode?: string,
): Promise<Findings['application']> {
  if (!isCnMobile11(mp)) return null;
  const first = await postMerchantSettleInfo(mp, smsCode);
  const answer = first.success ? first : await postMerchantSettleInfo(mp);
  if (!answer.success) return undefined;
  const found = buildMerchantSettleLoginResumeFromInfoResult(mp, answer);
  return found?.stage === SETTLED && isRejected(found) ? { ...found, stage: 3 } : found;
}

export function isUnfinished({ stage }: Application): boolean {
  return stage < SETTLED;
}

/** The review is over, and went well: from then on the platform gives the applicant a login. */
export function isAccepted(application: Application): boolean {
  return application.stage >= FACE_CHECK || verdictOn(application) === 1;
}

/** Why the shop stays closed for now. */
export function settleResumeBlockTip(application: Application): string {
  const { stage } = application;
  if (stage === 3 && isRejected(application)) return '入驻审核未通过，请先修改资质后再进入店铺';
  if (stage === FACE_CHECK) return '请先完成人脸认证后再进入店铺';
  return '请先完成入驻流程后再进入店铺';
}

function isRejected(application: Application): boolean {
  return verdictOn(application) === REJECTED;
}

function verdictOn({ infoDraft }: Application) {
  return parseMerchantSettleAuditStatusFromPayload(infoDraft);
}
