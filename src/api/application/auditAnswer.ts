import { exact, filledText, flag } from '../read';
import { apiCoalesce, asApiRecord, entriesOf, isApiRecord, numFromApi } from '../values';

/** The platform's verdict on an application: 1 passed, 2 rejected. */
export type SettleAuditStatus = 1 | 2;

export interface SettleAuditOutcome {
  passed: boolean;
  reasons: string[];
}

/**
 * What the platform says of an application, by its status or by the automatic audit's answer. Only a clear
 * yes passes.
 */
export function parseSettleAuditOutcome(payload: unknown): SettleAuditOutcome {
  const status = parseMerchantSettleAuditStatusFromPayload(payload);
  if (status === 1) return { passed: true, reasons: [] };
  if (status === 2) {
    const reason = pickMerchantSettleAuditRejectReasonFromDraft(payload);
    return { passed: false, reasons: reason ? [reason] : [] };
  }
  const record = asApiRecord(payload);
  if (canPass(record)) return { passed: true, reasons: [] };
  const reasons = entriesOf(record.reasons).map((reason) => String(reason ?? '').trim());
  return { passed: false, reasons: reasons.filter(Boolean) };
}

/** Whether a payload carries a verdict at all, of the platform or of the automatic audit. */
export function hasSettleAuditVerdict(payload: unknown): boolean {
  return (
    parseMerchantSettleAuditStatusFromPayload(payload) !== null ||
    canPass(asApiRecord(payload)) !== undefined
  );
}

const canPass = flag('can_pass');

/**
 * The status of an application. It may stand deeper in the answer: each record is searched, then the one
 * within it.
 */
export function parseMerchantSettleAuditStatusFromPayload(
  payload: unknown,
): SettleAuditStatus | null {
  let record = payload;
  while (isApiRecord(record)) {
    for (const key of ['audit_status', 'auditStatus']) {
      const status = wholeNumber(record[key]);
      if (status === 1 || status === 2) return status;
    }
    record = apiCoalesce(record.data, record.bean, record.settleInfo, record.settle_info);
  }
  return null;
}

const rejectReason = filledText(
  'reason',
  'objection',
  'refuse_reason',
  'audit_reason',
  'reject_reason',
  'audit_msg',
  exact('audit_remark'),
  'remark',
  'reject_msg',
);

/** Why the application was rejected; the empty text when nobody says. */
export function pickMerchantSettleAuditRejectReasonFromDraft(draft: unknown): string {
  return (isApiRecord(draft) && rejectReason(draft)) || '';
}

export function isSettleAuditAccountAlreadyApprovedMessage(message?: string): boolean {
  return Boolean(message?.includes('该账号已审核通过'));
}

/** The same, told to somebody who wants to begin an application: the words there vary more. */
export function isAlreadyApprovedMessage(message = ''): boolean {
  const isSettled = ['已入驻审核通过', '该账号已审核通过'].some((text) => message.includes(text));
  return isSettled || (message.includes('审核通过') && message.includes('请勿重复提交'));
}

/** A stage or status as a whole number; unlike elsewhere an empty text counts as 0. */
export function wholeNumber(value: unknown): number | undefined {
  const number = value === '' ? 0 : numFromApi(value);
  return number === undefined ? undefined : Math.floor(number);
}
