import { postMerchantSettleInfo } from './application';
import {
  hasSettleAuditVerdict,
  parseSettleAuditOutcome,
  type SettleAuditOutcome,
} from './auditAnswer';

const MOST_READS = 6;
const PAUSE_MS = 1000;

/** Without `resolved` nobody has decided yet, and `passed` means nothing. */
type PolledAuditOutcome = SettleAuditOutcome & { resolved: boolean };

/** Waits some seconds for the platform to decide on an application. */
export async function loadSettleAuditOutcomeFromInfo(mobile: string): Promise<PolledAuditOutcome> {
  for (let read = 1; read <= MOST_READS; read += 1) {
    const answer = await postMerchantSettleInfo(mobile);
    if (!answer.success) {
      return { resolved: true, passed: false, reasons: [answer.message || '获取审核结果失败'] };
    }
    if (hasSettleAuditVerdict(answer.data)) {
      return { resolved: true, ...parseSettleAuditOutcome(answer.data) };
    }
    if (read < MOST_READS) await new Promise((resume) => setTimeout(resume, PAUSE_MS));
  }
  return { resolved: false, passed: true, reasons: [] };
}
