import {
  type ApiFailure,
  type ApiSuccess,
  failure,
  judgeBody,
  noAnswer,
  parseHttpJsonBody,
  payloadOf,
} from '../../net/answer';
import { buildPostParams } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { jsonPost, mapFetchNetworkError, sendNamingUrl } from '../../net/sender';
import { person } from '../../session/person';
import { getAccountId, getShopId } from '../../session/session';
import { textOf } from '../../util/text';
import { keepSession, readSession } from '../accounts/account';
import { apiCoalesce, asApiRecord, isApiRecord } from '../values';
import {
  hasSettleAuditVerdict,
  isSettleAuditAccountAlreadyApprovedMessage,
  parseSettleAuditOutcome,
} from './auditAnswer';

export type SettleAuditAnswer = (ApiSuccess | ApiFailure) & {
  /** What must be mended before the application can pass. */
  auditReasons?: string[];
  /** The account was approved before. */
  accountAlreadyAudited?: true;
};

/**
 * Hands an application in for the automatic review. Who passes is logged in from then on, also who
 * passed before: that refusal carries the login, too.
 */
export async function postMerchantSettleAudit({
  mp,
  id,
}: {
  mp: string;
  id: number;
}): Promise<SettleAuditAnswer> {
  const isSamePerson = person.watch();
  const mobile = mp.trim();
  let sent: unknown;
  const answer = await sendNamingUrl(
    () => jsonPost('user_merchant', PATHS.settleAudit, buildPostParams({ mp: mobile, id })),
    {
      messageOf: mapFetchNetworkError,
      judge(body) {
        const parsed = parseHttpJsonBody(body);
        if (parsed.ok) sent = payloadOf(parsed.json);
        return judgeBody(body);
      },
    },
  );
  const keepLogin = () => persistMerchantSessionFromSettleAuditData(mobile, sent, isSamePerson);

  if (!answer.success) {
    if (!isSettleAuditAccountAlreadyApprovedMessage(answer.message)) return answer;
    await keepLogin();
    return { success: true, data: undefined, auditReasons: [], accountAlreadyAudited: true };
  }
  if (!hasSettleAuditVerdict(answer.data)) {
    // Only who was accepted is given a login.
    const { tokenSaved } = await keepLogin();
    return tokenSaved ? { ...answer, auditReasons: [] } : noAnswer('暂未获取到审核结果');
  }
  const { passed, reasons } = parseSettleAuditOutcome(answer.data);
  if (!passed) {
    const message = reasons.join('\n') || '智能审核未通过，请按提示修改资料后重新提交';
    return { ...failure(message), auditReasons: reasons };
  }
  await keepLogin();
  return { ...answer, auditReasons: [] };
}

/**
 * Stores the login that an answer about an application hands out, if it does. No shop is announced:
 * that would build the application's own pages anew.
 */
export async function persistMerchantSessionFromSettleAuditData(
  mobile: string,
  payload: unknown,
  isSamePerson: () => boolean = person.watch(),
): Promise<{ tokenSaved: boolean }> {
  const { data, bean, result, value } = asApiRecord(payload);
  const { bean: innerBean, user_info, userInfo } = asApiRecord(data);
  const session = [payload, data, bean, result, value, innerBean, apiCoalesce(user_info, userInfo)]
    .filter(isApiRecord)
    .map(readSession)
    .find(({ token }) => token !== undefined);
  if (!session || !isSamePerson()) return { tokenSaved: false };
  const accountId = textOf(session.accountId);
  try {
    // Whoever has a shop open already stays there, unless this is known to be the login of somebody else.
    const openAccount = await getAccountId();
    const isOther = !!openAccount && !!accountId && openAccount !== accountId;
    const shopId = (!isOther && (await getShopId())) || session.shopId;
    await keepSession(mobile, isSamePerson, { ...session, shopId });
    return { tokenSaved: true };
  } catch {
    // The phone's store is full, which the applicant reads when they log in by code.
    return { tokenSaved: false };
  }
}
