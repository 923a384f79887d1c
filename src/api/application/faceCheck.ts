import {
  type ApiResult,
  failure,
  isApiJsonBusinessSuccess,
  parseHttpJsonBody,
} from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { isSuccess } from '../../net/fetchFile';
import { PATHS } from '../../net/paths';
import { apiPostNoAuth, send } from '../../net/sender';
import { settings } from '../../settings';
import { formEncode } from '../../util/percentEncode';
import { isBlank, isRemoteHttpUrl, textOf } from '../../util/text';
import { wording } from '../../util/wording';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, recordReader } from '../read';
import { type ApiRecord, asApiRecord, isApiRecord, parseJsonIfString } from '../values';
import { addressIn, isFaceidGatewayCallbackUrl, pathOf } from './faceAddresses';

/** A face check that the service has opened with the provider. */
export interface FaceidH5Start {
  /** The provider's page on which it takes place. */
  h5Url?: string;
  orderNo?: string;
  /** The path of the page to which the provider leads at the end. */
  doneUrlSubstring?: string;
  /** That page, where the service names it. */
  callbackUrl?: string;
}

export async function postFaceidStart(mobile: string): Promise<ApiResult<FaceidH5Start>> {
  const fields = { mp: mobile.trim() };
  const answer = await apiPostNoAuth('user_merchant', PATHS.faceidStart, fields);
  return readAnswer(answer, parseFaceidStartForH5);
}

/** Tells the service that the check has ended, by the address to which the provider would go. */
export async function getFaceidGatewayCallback(url: string): Promise<ActionResult> {
  const headers = { Accept: 'application/json, text/plain, */*' };
  return actionResult(await send(() => ({ url, init: { headers } }), { judge: judgeCallback }));
}

/** The page to which the provider leads when the service names none. */
export function defaultFaceidCallbackUrl(): string {
  return DOMAINS.user_merchant + PATHS.faceidCallback;
}

const NOT_TOLD = '人脸核验结果提交失败，请重试';

/** A page of the service is as good as an answer in words; only a refusal in words is none. */
function judgeCallback(body: string, status: number): ApiResult {
  if (!isSuccess(status)) return failure(wording(`人脸核验回调失败（HTTP ${status}）`, NOT_TOLD));
  const answer = /^\s*[[{]/.test(body) ? parseHttpJsonBody(body) : undefined;
  if (!answer?.ok || isApiJsonBusinessSuccess(answer.json))
    return { success: true, data: undefined };
  return failure(messageOf(answer.json) ?? wording('人脸核验回调未成功', NOT_TOLD));
}

const messageOf = filledText('msg', 'message', 'messege');

/** The fields may lie in a record or a text of JSON inside the answer, or only some of them. */
export function parseFaceidStartForH5(payload: unknown): FaceidH5Start {
  const outer = asApiRecord(payload);
  const result = parseJsonIfString(outer.result);
  const inner = isApiRecord(result) ? result : outer;
  const told = Object.entries(inner).filter(([, value]) => !isBlank(value));
  const whole = { ...outer, ...Object.fromEntries(told) };
  const { callbackUrl, ...start } = readStart(whole);
  const callback = callbackUrl ? addressIn(callbackUrl) : undefined;
  return {
    callbackUrl,
    orderNo: start.orderNo,
    h5Url: start.h5Url ?? loginUrlOf({ ...start, callbackUrl }) ?? anyPageIn(whole, callbackUrl),
    doneUrlSubstring: start.doneUrlSubstring ?? (callback && (pathOf(callback) || callback.href)),
  };
}

const readStart = recordReader({
  h5Url: filledText('h5_url', 'h5', 'login_url'),
  orderNo: filledText('order_no'),
  doneUrlSubstring: filledText('done_url_substring'),
  callbackUrl: filledText('url', 'redirect_url', 'return_url', 'callback_url'),
  faceId: filledText('face_id'),
  optimalDomain: filledText('optimal_domain'),
  appId: filledText('app_id'),
  sign: filledText('sign'),
  nonce: filledText('nonce'),
  userId: filledText('user_id'),
  redirectType: filledText('redirect_type'),
  resultType: filledText('result_type'),
});

/** The provider's page for a check that the service has signed but not worded as an address. */
function loginUrlOf({
  faceId,
  orderNo,
  appId,
  sign,
  nonce,
  userId,
  callbackUrl,
  optimalDomain = settings.faceCheck.loginHost,
  redirectType,
  resultType,
}: ReturnType<typeof readStart>): string | undefined {
  const isWhole = [faceId, orderNo, appId, sign, nonce, userId, callbackUrl].every(Boolean);
  if (!isWhole) return undefined;
  const host = optimalDomain.replace(/^https?:\/\//i, '').replace(/\/.*$/, '');
  const query = formEncode({
    ...{ appId, version: '1.0.0', nonce, orderNo, faceId, url: callbackUrl, userId, sign },
    ...{ from: 'App', redirectType, resultType },
  });
  return `https://${host}/api/web/login?${query}`;
}

/** The provider's page under a name that nobody foresaw. */
function anyPageIn(answer: ApiRecord, callbackUrl?: string): string | undefined {
  return Object.values(answer)
    .map((value) => textOf(value).trim())
    .find((text) => {
      const address = isRemoteHttpUrl(text) && text !== callbackUrl ? addressIn(text) : undefined;
      return address && !isFaceidGatewayCallbackUrl(address);
    });
}
