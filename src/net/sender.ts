import { takeShopTicket } from '../session/appEvents';
import { isPrivacyConsentAgreedSync } from '../session/consent';
import { formEncode } from '../util/percentEncode';
import { wording } from '../util/wording';
import { type ApiResult, failure, judgeBody, noAnswer } from './answer';
import { DOMAINS, type ServiceKey } from './domains';
import { buildGetQuery, buildGetQueryInsertionOrder, buildPostParams } from './envelope';
import { PATHS } from './paths';
import { withSecureAddresses } from './secureAddresses';

/** The business fields of a request, by name. */
export type Fields = Readonly<Record<string, unknown>>;

export interface OutgoingRequest {
  url: string;
  init?: RequestInit;
  /** How long the answer may take; an upload needs more. */
  limitMs?: number;
}

const LIMIT_MS = 30_000;

/** Behind these a model is at work. The phone's own client waits no longer either. */
const MODELS_LIMIT_MS = 60_000;
const MODELS: readonly string[] = [
  PATHS.idIdentify,
  PATHS.oneClickPromotionAiCopy,
  PATHS.oneClickPromotionPreview,
  PATHS.settleAudit,
];

interface SendOptions {
  judge?: (body: string, status: number) => ApiResult;
  messageOf?: (error: unknown) => string;
}

/**
 * The one road to the services. Composing may read the session and may throw; whatever happens
 * comes back as a value. Most answers are judged by their body alone, whatever their HTTP status.
 *
 * What was begun for the shop that was open before counts as not answered. So several requests in a row end
 * by themselves once another shop is open, as long as whoever sends them stops where one fails.
 */
export async function send(
  compose: () => OutgoingRequest | Promise<OutgoingRequest>,
  { judge = judgeBody, messageOf = messageOfError }: SendOptions = {},
): Promise<ApiResult> {
  try {
    const { body, status } = await exchange(compose, async (answer) => ({
      body: withSecureAddresses(await answer.text()),
      status: answer.status,
    }));
    return judge(body, status);
  } catch (error) {
    return error instanceof NoAnswer ? noAnswer(messageOf(error)) : failure(messageOf(error));
  }
}

/** As `send`, with the address of the request in the result. */
export async function sendNamingUrl(
  compose: () => OutgoingRequest,
  options?: SendOptions,
): Promise<ApiResult> {
  let requestUrl: string | undefined;
  const result = await send(() => {
    const request = compose();
    requestUrl = request.url;
    return request;
  }, options);
  return requestUrl === undefined ? result : { ...result, requestUrl };
}

/** Signed GET without session values. */
export function apiGetSignedPayload(
  service: ServiceKey,
  path: string,
  data: Fields,
): Promise<ApiResult> {
  return sendNamingUrl(() => ({ url: DOMAINS[service] + path + buildGetQuery(data) }));
}

/** Signed GET without session values, its data in the caller's order. */
export function apiGetSignedPayloadInsertionOrder(
  service: ServiceKey,
  path: string,
  data: Fields,
): Promise<ApiResult> {
  return sendNamingUrl(() => ({
    url: DOMAINS[service] + path + buildGetQueryInsertionOrder(data),
  }));
}

/** Signed POST without session values: for whoever is not logged in yet. */
export function apiPostNoAuth(service: ServiceKey, path: string, body: Fields): Promise<ApiResult> {
  return sendNamingUrl(() => jsonPost(service, path, buildPostParams(body)), {
    messageOf: mapFetchNetworkError,
  });
}

/** Signed POST as a form, without session values but those of the caller. */
export function apiPostPhpSignedFormUrlEncoded(
  service: ServiceKey,
  path: string,
  body: Fields,
  extra?: { supplierId?: unknown },
): Promise<ApiResult> {
  return send(() => signedFormPost(service, path, buildPostParams(body, extra)), {
    messageOf: mapFetchNetworkError,
  });
}

export function apiPostJsonNoSign(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<ApiResult> {
  return send(() => jsonPost(service, path, body));
}

export function apiPostFormUrlEncodedNoSign(
  service: ServiceKey,
  path: string,
  fields: Fields,
): Promise<ApiResult> {
  return send(() => post(service, path, 'application/x-www-form-urlencoded', formEncode(fields)));
}

export function jsonPost(service: ServiceKey, path: string, body: object): OutgoingRequest {
  return post(service, path, 'application/json', JSON.stringify(body));
}

export function signedFormPost(
  service: ServiceKey,
  path: string,
  envelope: object,
): OutgoingRequest {
  const type = 'application/x-www-form-urlencoded; charset=utf-8';
  return post(service, path, type, formEncode({ ...envelope }));
}

/** Whoever builds the app reads, of a request that got no answer, that plain HTTP may be the reason. */
export function mapFetchNetworkError(error: unknown): string {
  const message = messageOfError(error);
  return message === NO_ANSWER
    ? wording(
        '网络请求失败（若当前为测试/开发环境，请确认已允许 HTTP 明文：iOS 需 ATS；Android 需 usesCleartextTraffic）。',
        NO_ANSWER,
      )
    : message;
}

/** What the user reads when no answer came. */
export const NO_ANSWER = '网络异常，请重试';

/** Phones and browsers each have their own words, none of them Chinese, for this. */
class NoAnswer extends Error {
  override message = NO_ANSWER;
}

/**
 * What `read` makes of the answer, else it throws what the user may read. All of the answer must come
 * within the time limit. Once another person or shop was chosen, nothing that was begun before is sent, and
 * what is answered late is dropped.
 */
export async function exchange<Read>(
  compose: () => OutgoingRequest | Promise<OutgoingRequest>,
  read: (answer: Response) => Promise<Read>,
): Promise<Read> {
  if (!isPrivacyConsentAgreedSync()) throw new Error('请先同意隐私政策');
  const isSameShop = takeShopTicket();
  const { url, init, limitMs = LIMIT_MS } = await compose();
  if (!isSameShop()) throw new NoAnswer();
  const patience = new AbortController();
  const limit = setTimeout(() => patience.abort(), limitMs);
  const signal = patience.signal as RequestInit['signal'];
  try {
    const answer = await read(await fetch(url, { ...init, signal }));
    if (isSameShop()) return answer;
  } catch {
    // No answer came, or not all of it.
  } finally {
    clearTimeout(limit);
  }
  throw new NoAnswer();
}

function post(service: ServiceKey, path: string, type: string, body: string): OutgoingRequest {
  const headers = { 'Content-Type': type };
  const limitMs = MODELS.includes(path) ? MODELS_LIMIT_MS : LIMIT_MS;
  return { url: DOMAINS[service] + path, init: { method: 'POST', headers, body }, limitMs };
}

export function messageOfError(error: unknown): string {
  return (error instanceof Error && error.message) || '网络错误';
}
