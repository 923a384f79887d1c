import {
  buildMerchantSettleLoginResumeFromInfoResult,
  type MerchantSettleLoginResume,
  postMerchantSettleInfo,
} from '../api/application/application';
import { parseMerchantSettleAuditStatusFromPayload } from '../api/application/auditAnswer';
import { isCnMobile11 } from '../util/text';

const REJECTED = 2;
const SETTLED = 5;

interface SettleApplication {
  /** What the merchant still has to do. */
  unfinished: MerchantSettleLoginResume | null;
  /** The application went through; what is left is to open the shop. */
  settled: boolean;
}

/** How far a person's application for a shop has come, asked when they log in. Undefined: nobody answered. */
export async function fetchSettleApplication(
  mp: string,
  smsCode?: string,
): Promise<SettleApplication | undefined> {
  const answer = await readApplication(mp, smsCode);
  if (answer.kind === 'noAnswer') return undefined;
  const resume = answer.success ? buildMerchantSettleLoginResumeFromInfoResult(mp, answer) : null;
  if (resume?.stage !== SETTLED) return { unfinished: resume, settled: false };
  return isRejected(resume.infoDraft ?? answer.data)
    ? { unfinished: { ...resume, stage: 3 }, settled: false }
    : { unfinished: null, settled: true };
}

/**
 * The application of a mobile number at one of its stages before "settled". Null: there is none. Undefined:
 * nobody answered.
 */
export async function fetchIncompleteSettleResume(
  mp: string | undefined,
): Promise<MerchantSettleLoginResume | null | undefined> {
  if (!mp || !isCnMobile11(mp)) return null;
  const answer = await readApplication(mp);
  if (answer.kind === 'noAnswer') return undefined;
  const resume = answer.success ? buildMerchantSettleLoginResumeFromInfoResult(mp, answer) : null;
  return resume?.stage === SETTLED ? null : resume;
}

/**
 * Asks once more where no answer came, and where the code may be spent, now without it: an applicant
 * whose application is not found would stand in a shell without a shop.
 */
async function readApplication(mp: string, smsCode?: string) {
  const answer = await postMerchantSettleInfo(mp, smsCode);
  const mayBeFound = !answer.success && (answer.kind === 'noAnswer' || Boolean(smsCode));
  return mayBeFound ? postMerchantSettleInfo(mp) : answer;
}

/** Why the shop stays closed for now. */
export function settleResumeBlockTip({ stage, infoDraft }: MerchantSettleLoginResume): string {
  if (stage === 3 && isRejected(infoDraft)) return '入驻审核未通过，请先修改资质后再进入店铺';
  if (stage === 4) return '请先完成人脸认证后再进入店铺';
  return '请先完成入驻流程后再进入店铺';
}

function isRejected(application: unknown): boolean {
  return parseMerchantSettleAuditStatusFromPayload(application) === REJECTED;
}
