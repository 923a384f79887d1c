import { logInAccepted } from '../../api/application/acceptedLogin';
import {
  parseSettleInfoPayload,
  postMerchantSettleInfo,
  type SettleInfoDraft,
  type SettleStage,
} from '../../api/application/application';
import { persistMerchantSessionFromSettleAuditData } from '../../api/application/audit';
import { isAlreadyApprovedMessage } from '../../api/application/auditAnswer';
import {
  parseSettleApplicationIdFromPayload,
  postMerchantSettleSave,
} from '../../api/application/settleSave';
import { type ApiRecord, asApiRecord } from '../../api/values';
import type { ApiFailure, ApiResult } from '../../net/answer';
import { person } from '../../session/person';
import { mergeInfoDraftWithSaveFields, pickStr } from './draft';

/** Who applies, proved by the code that was sent to them. */
export interface Applicant {
  phone: string;
  captcha: string;
  invite_code?: string;
  school_id?: number;
}

interface Opening {
  applicant: Applicant;
  /** 2: a merchant; 6: a service provider. */
  type: 2 | 6;
  /** What this applicant has typed so far. */
  draft: SettleInfoDraft;
}

/** "approved": the application went through before, and nothing is left to fill in. */
export type Opened = 'approved' | OpenApplication;

export interface OpenApplication {
  draft: SettleInfoDraft;
  id: number | null;
  stage: SettleStage | null;
  /** Why nobody told what was saved so far. */
  unread?: ApiFailure;
}

/** Opens an application for a mobile, or the one that it has already. */
export async function openApplication(opening: Opening): Promise<ApiResult<Opened>> {
  const { type, applicant } = opening;
  const { phone: mp, captcha } = applicant;
  const isSamePerson = person.watch();
  const answer = await postMerchantSettleSave({ mp, type, captcha, ...invitationOf(applicant) });
  if (isAlreadyApprovedMessage(answer.message)) {
    if (isSamePerson()) await logInAccepted(mp);
    return { success: true, data: 'approved' };
  }
  if (!answer.success) return answer;
  await persistMerchantSessionFromSettleAuditData(mp, answer.data, isSamePerson);

  const info = await postMerchantSettleInfo(mp, captcha);
  if (isAlreadyApprovedMessage(info.message)) return { success: true, data: 'approved' };
  // The code has done its duty: without it the application can still be read.
  const read = info.success ? info : await postMerchantSettleInfo(mp);
  return { success: true, data: openedOf(opening, read, answer.data) };
}

/**
 * Looks whether an application was opened although the answer was lost. The code proves here, too, whose
 * it is. Undefined: nobody answered.
 */
export async function findOpened(opening: Opening): Promise<{ data: Opened } | false | undefined> {
  const { phone, captcha } = opening.applicant;
  const info = await postMerchantSettleInfo(phone, captcha);
  if (isAlreadyApprovedMessage(info.message)) return { data: 'approved' };
  if (!info.success) return info.kind === 'noAnswer' ? undefined : false;
  const saved = parseSettleInfoPayload(info.data);
  const isInvited = Object.entries(invitationOf(opening.applicant)).every(
    ([name, value]) => value === undefined || pickStr(saved, name) === String(value),
  );
  return !!info.settleStageHint && isInvited && { data: openedOf(opening, info) };
}

type SettleInfo = Awaited<ReturnType<typeof postMerchantSettleInfo>>;

/** What was typed on this phone counts more than what the service has from an earlier time. */
function openedOf(
  { applicant, type, draft }: Opening,
  info: SettleInfo,
  saved?: unknown,
): OpenApplication {
  const { phone: mp } = applicant;
  const typed = { ...mergeInfoDraftWithSaveFields(draft, { type }), mp, mobile: mp, phone: mp };
  const known = info.success ? filledRecord(info.data) : undefined;
  return {
    draft: { ...(known ?? filledRecord(saved)), ...typed },
    id: parseSettleApplicationIdFromPayload(known) ?? parseSettleApplicationIdFromPayload(saved),
    ...(info.success ? { stage: info.settleStageHint } : { stage: null, unread: info }),
  };
}

function filledRecord(payload: unknown): ApiRecord | undefined {
  const record = asApiRecord(parseSettleInfoPayload(payload));
  return Object.keys(record).length > 0 ? record : undefined;
}

function invitationOf({ invite_code, school_id }: Applicant): ApiRecord {
  return invite_code ? { invite_code, school_id } : {};
}
