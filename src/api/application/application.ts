import {
  type ApiFailure,
  type ApiSuccess,
  isWholeAnswer,
  judgeBody,
  parseHttpJsonBody,
} from '../../net/answer';
import { buildPostParams } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { jsonPost, sendNamingUrl } from '../../net/sender';
import { type ApiRecord, isApiRecord } from '../values';
import {
  parseMerchantSettleAuditStatusFromPayload,
  pickMerchantSettleAuditRejectReasonFromDraft,
  wholeNumber,
} from './auditAnswer';

/**
 * How far an application has come: 0 who applies, 1 the store, 2 its qualifications, 3 the
 * platform's review, 4 the face check, 5 settled.
 */
export type SettleStage = 0 | 1 | 2 | 3 | 4 | 5;

type SettleInfoAnswer = (ApiSuccess & { settleStageHint: SettleStage | null }) | ApiFailure;

/** The application as the service holds it, with every field that was saved so far. */
export type SettleInfoDraft = ApiRecord;

/** From where an unfinished application goes on. */
export interface MerchantSettleLoginResume {
  mp: string;
  stage: SettleStage;
  infoDraft: SettleInfoDraft | null;
  /** Why nobody told what was saved so far. */
  unread?: ApiFailure;
}

/** Reads the application of a mobile number; the SMS code proves whose it is, where one was asked for. */
export async function postMerchantSettleInfo(
  mobile: string,
  captcha = '',
): Promise<SettleInfoAnswer> {
  const fields = { mp: mobile.trim(), captcha: captcha.trim() || undefined };
  let settleStageHint: SettleStage | null = null;
  const answer = await sendNamingUrl(
    () => jsonPost('user_merchant', PATHS.settleInfo, buildPostParams(fields)),
    {
      judge(body) {
        const parsed = parseHttpJsonBody(body);
        if (parsed.ok) settleStageHint = parseMerchantSettleStageFromEnvelope(parsed.json);
        return judgeBody(body);
      },
    },
  );
  return answer.success ? { ...answer, settleStageHint } : answer;
}

/** The largest stage that stands anywhere in a payload. */
export function parseMerchantSettleStageFromPayload(payload: unknown): SettleStage | null {
  if (typeof payload !== 'object' || payload === null) return null;
  return Object.values(payload).reduce(
    (largest: SettleStage | null, inner) =>
      laterStage(largest, parseMerchantSettleStageFromPayload(inner)),
    isApiRecord(payload) ? ownStage(payload) : null,
  );
}

/** The largest stage of a whole answer: its own, or one that stands in its payload. */
export function parseMerchantSettleStageFromEnvelope(answer: ApiRecord): SettleStage | null {
  const payload = answer.data ?? answer.value ?? answer;
  return laterStage(ownStage(answer), parseMerchantSettleStageFromPayload(payload));
}

const STAGE_KEYS = ['stage', 'settle_stage', 'settleStage', 'current_stage', 'currentStage'];

function ownStage(record: ApiRecord): SettleStage | null {
  return STAGE_KEYS.map((key) => asStage(record[key])).reduce(laterStage, null);
}

function asStage(value: unknown): SettleStage | null {
  const stage = wholeNumber(value);
  return stage !== undefined && stage >= 0 && stage <= 5 ? (stage as SettleStage) : null;
}

function laterStage(one: SettleStage | null, other: SettleStage | null): SettleStage | null {
  if (one === null || other === null) return one ?? other;
  return one > other ? one : other;
}

/** The stage from which an application goes on: the payload's own, else the answer's. */
export function resolveSettleInfoStageForResume(answer: SettleInfoAnswer): SettleStage | null {
  if (!answer.success) return null;
  return parseMerchantSettleStageFromPayload(answer.data) ?? answer.settleStageHint;
}

export function buildMerchantSettleLoginResumeFromInfoResult(
  mobile: string,
  answer: SettleInfoAnswer,
): MerchantSettleLoginResume | null {
  const stage = resolveSettleInfoStageForResume(answer);
  if (stage === null) return null;
  return { mp: mobile.trim(), stage, infoDraft: mergeSettleInfoDraftFromApiData(answer.data) };
}

/** An answer without data is an application only where it says itself how far that has come. */
export function parseSettleInfoPayload(payload: unknown): ApiRecord | null {
  if (payload === true) return {};
  if (!isApiRecord(payload)) return null;
  return isWholeAnswer(payload) && ownStage(payload) === null ? null : payload;
}

/** The application as a draft; an answer that holds nothing leaves the fallback as it was. */
export function mergeSettleInfoDraftFromApiData(
  payload: unknown,
  fallback?: SettleInfoDraft | null,
): SettleInfoDraft | null {
  const saved = parseSettleInfoPayload(payload);
  if (!saved || Object.keys(saved).length === 0) {
    return isApiRecord(fallback) ? { ...fallback } : null;
  }

  const draft: Record<string, unknown> = { ...saved };
  const status = parseMerchantSettleAuditStatusFromPayload(payload);
  if (status !== null) draft.audit_status ??= saved.auditStatus ?? status;
  const reason =
    pickMerchantSettleAuditRejectReasonFromDraft(payload) ||
    pickMerchantSettleAuditRejectReasonFromDraft(fallback);
  if (reason) draft.reason = reason;
  return draft;
}
