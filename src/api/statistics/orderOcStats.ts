import { type ApiResult, failure } from '../../net/answer';
import { apiGetWhole } from '../../net/requests';
import { getBusinessCode, getToken } from '../../session/session';
import { addDays, toCompactDay } from '../../util/days';
import { isBlank, textOf } from '../../util/text';
import { getAccountInfo } from '../accounts/account';
import { type ApiRecord, asApiRecord } from '../values';
import { mergeOrderOcStatsResponsePayload } from './mergeStats';

/** The figures of an answer, and the answer as a whole for whoever must look again. */
interface StatsPayload {
  merged: ApiRecord | unknown[];
  whole: ApiRecord;
}

/** Asks the order service for figures; the stored ids of the shop are brought up to date besides. */
export async function apiGetOrderOcStatsPayload(
  path: string,
  query: ApiRecord,
): Promise<ApiResult<StatsPayload>> {
  if (!(await getToken())) return failure('请先登录');
  const [answer] = await Promise.all([apiGetWhole('order_oc', path, query), getAccountInfo()]);
  if (!answer.success) return answer;
  const whole = asApiRecord(answer.data);
  return { success: true, data: { merged: mergeOrderOcStatsResponsePayload(whole), whole } };
}

/** The code that figures are asked with: the one given, else the stored one, else the account's. */
export async function resolveSysCodeForOrderOcStats(hint?: string): Promise<string | undefined> {
  const known = textOf(hint).trim() || textOf(await getBusinessCode()).trim();
  return known || accountBusinessCode();
}

/** The code that the account's record names now. */
export async function accountBusinessCode(): Promise<string | undefined> {
  const { data } = await getAccountInfo();
  return textOf(data?.business_code ?? data?.shop_detail?.business_code).trim() || undefined;
}

/** The query, with the code where there is one. */
export function appendStatisSysCode(query: ApiRecord, code?: string): ApiRecord {
  return isBlank(code) ? query : { ...query, sysCode: textOf(code).trim() };
}

/** Today and the seven days before it. */
export function getStatisDateRange(): { start: string; end: string } {
  const today = new Date();
  return { start: toCompactDay(addDays(today, -7)), end: toCompactDay(today) };
}
