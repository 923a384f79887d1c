import { getAccountId, getToken } from '../session/session';
import { formEncode } from '../util/percentEncode';
import { plainText, textOf } from '../util/text';
import {
  type ApiResult,
  failure,
  isApiJsonBusinessSuccess,
  type JsonRecord,
  noAnswer,
  parseHttpJsonBody,
  payloadOf,
  unreadable,
} from './answer';
import { resolveShopIdFromLocalOrDecorate } from './currentShop';
import { DOMAINS, type ServiceKey } from './domains';
import { type Fields, type OutgoingRequest, send } from './sender';

/** In whose name a call goes out. */
export interface Merchant {
  token: string;
  /** The open shop. */
  merchantId: string;
}

export interface MerchantRequest extends Pick<OutgoingRequest, 'limitMs'> {
  service: ServiceKey;
  path: string;
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** Empty values stay out of the address. */
  query?: Fields;
  headers: Readonly<Record<string, string>>;
  body?: Fields;
}

/**
 * Unsigned call of the push or the chat service. They know the merchant by headers, and say with a
 * code of their own that something went wrong, which `codeOf` finds in the answer:
 *
 *   askAsMerchant(
 *     ({ token, merchantId }) => ({
 *       service: 'im_logic',
 *       path: `/v1/tim/merchants/${merchantId}/conversations`,
 *       headers: { token, tk: token },
 *     }),
 *     ({ resultCode }) => resultCode,
 *   );
 *
 * Token and shop are read once for each call, so that all of it speaks of the same shop. What the
 * first function throws is the failure, and nothing is sent.
 */
export function askAsMerchant(
  compose: (merchant: Merchant) => MerchantRequest,
  codeOf: (answer: JsonRecord) => unknown,
): Promise<ApiResult> {
  return send(
    async () => {
      const merchant = await currentMerchant();
      if (!merchant) throw new Error('请先登录');
      return outgoing(compose(merchant));
    },
    { judge: judgeByCode(codeOf) },
  );
}

/** Nobody while login or shop are missing. */
export async function currentMerchant(): Promise<Merchant | undefined> {
  const token = textOf(await getToken()).trim();
  if (!token) return undefined;
  const merchantId = (await resolveShopIdFromLocalOrDecorate()) || (await getAccountId());
  return textOf(merchantId).trim() ? { token, merchantId: textOf(merchantId).trim() } : undefined;
}

/**
 * Takes an answer for a success when its code is missing or 0, and its HTTP status says so too. What
 * stands before the service refuses in the common form, without that code.
 */
export function judgeByCode(codeOf: (answer: JsonRecord) => unknown) {
  return (body: string, status: number): ApiResult => {
    const isFine = status >= 200 && status <= 299;
    const parsed = parseHttpJsonBody(body);
    if (!parsed.ok) {
      const message = unreadable(isFine ? '数据解析失败' : `请求失败(${status})`);
      return status >= 400 && status <= 499 ? failure(message) : noAnswer(message);
    }
    const answer = parsed.json;
    if (isFine && Object.keys(answer).length === 0) return noAnswer(unreadable('服务器返回空内容'));
    const code = codeOf(answer) ?? undefined;
    const isRefused = code === undefined ? refusesCommonly(answer) : Number(code) !== 0;
    if (isFine && !isRefused) return { success: true, data: payloadOf(answer) };
    const reason = plainText(answer.msg ?? answer.message)?.trim();
    return failure(reason || (isRefused ? '请求失败' : unreadable(`HTTP ${status}`)));
  };
}

/** Here a code of 200 is a success, too: it repeats the HTTP status. */
function refusesCommonly(answer: JsonRecord): boolean {
  const { code, status, success = code ?? status } = answer;
  return success !== undefined && Number(success) !== 200 && !isApiJsonBusinessSuccess(answer);
}

function outgoing({
  service,
  path,
  method = 'GET',
  query = {},
  headers,
  body,
  limitMs,
}: MerchantRequest): OutgoingRequest {
  const filled = Object.entries(query).filter(([, value]) => value !== '');
  return {
    url: `${DOMAINS[service]}${path}?${formEncode(Object.fromEntries(filled))}`,
    init: {
      method,
      headers: { ...headers, ...(body && { 'Content-Type': 'application/json' }) },
      ...(body && { body: JSON.stringify(body) }),
    },
    limitMs,
  };
}
