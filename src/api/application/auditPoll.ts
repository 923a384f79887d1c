import { postMerchantSettleInfo } from './application';
import {
  hasSettleAuditVerdict,
  parseSettleAuditOutcome,
  type SettleAuditOutcome,
} from './auditAnswer';

const MOST_READS = 6;
const PAUSE_MS = 1000;

/** Without `resolved` nobody has decided yet, and `passed` means nothing. */
type PolledAuditOutcome = SettleAuditOutcome & {
  resolved: boolean;
  /** The platform said that there is no verdict. Without it nobody answered. */
  isUndecided?: boolean;
};

/**
 * Waits some seconds for the platform to decide on an application. A read that fails says nothing of
 * the verdict: the next one may.
 */
export async function loadSettleAuditOutcomeFromInfo(mobile: string): Promise<PolledAuditOutcome> {
  let isUndecided = false;
  for (let read = 1; read <= MOST_READS; read += 1) {
    const answer = await postMerchantSettleInfo(mobile);
    if (answer.success && hasSettleAuditVerdict(answer.data)) {
      return { resolved: true, ...parseSettleAuditOutcome(answer.data) };
    }
    // The face check comes after the review.
    if (answer.success && Number(answer.settleStageHint) > 3) {
      return { resolved: true, passed: true, reasons: [] };
    }
    isUndecided ||= answer.success;
    if (read < MOST_READS) await new Promise((resume) => setTimeout(resume, PAUSE_MS));
  }
  return { resolved: false, passed: true, reasons: [], isUndecided };
}
