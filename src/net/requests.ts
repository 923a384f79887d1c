import { getAccountId, getToken } from '../session/session';
import { textOf } from '../util/text';
import { type ApiResult, judgeBodyAsWhole, judgeBodyWithBigInt, judgePlainJson } from './answer';
import { resolveShopIdFromLocalOrDecorate } from './currentShop';
import { DOMAINS, type ServiceKey } from './domains';
import { buildGetQuery, buildPostParams, type SignedRequestEnvelope } from './envelope';
import { PATHS } from './paths';
import {
  type Fields,
  jsonPost,
  mapFetchNetworkError,
  type OutgoingRequest,
  send,
  signedFormPost,
} from './sender';

/** Signed GET for the current shop: most reads. */
export function apiGet(service: ServiceKey, path: string, data: Fields = {}): Promise<ApiResult> {
  return send(() => shopGet(service, path, data));
}

/** As `apiGet`, with long ids kept as text. */
export function apiGetWithBigInt(
  service: ServiceKey,
  path: string,
  data: Fields = {},
): Promise<ApiResult> {
  return send(() => shopGet(service, path, data), { judge: judgeBodyWithBigInt });
}

/** As `apiGet`, answered by the whole answer in place of its payload. */
export function apiGetWhole(
  service: ServiceKey,
  path: string,
  data: Fields = {},
): Promise<ApiResult> {
  return send(() => shopGet(service, path, data), { judge: judgeBodyAsWhole });
}

/** Signed POST for the current shop: most writes. */
export function apiPost(service: ServiceKey, path: string, body: Fields): Promise<ApiResult> {
  return send(async () => jsonPost(service, path, await shopEnvelope(service, path, body)));
}

/** As `apiPost`, with long ids kept as text. */
export function apiPostWithBigInt(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<ApiResult> {
  return send(async () => jsonPost(service, path, await shopEnvelope(service, path, body)), {
    judge: judgeBodyWithBigInt,
  });
}

/** As `apiPost`, sent as a form. */
export function apiPostFormSignedPhp(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<ApiResult> {
  return send(async () => signedFormPost(service, path, await shopEnvelope(service, path, body)), {
    messageOf: mapFetchNetworkError,
  });
}

/** Signed POST for the logged-in account, whichever its shop. */
export function apiPostToDomain(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<ApiResult> {
  return send(
    async () => {
      const token = await required(getToken);
      return jsonPost(service, path, buildPostParams({ ...body, token }));
    },
    { judge: judgePlainJson },
  );
}

/** As `apiPostToDomain`; what the service calls `shopId` is the account's id. */
export function apiPostWithShopId(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<ApiResult> {
  return send(
    async () => {
      const token = await required(getToken);
      const shopId = await required(getAccountId);
      return jsonPost(service, path, buildPostParams({ ...body, token, shopId }));
    },
    { judge: judgePlainJson },
  );
}

async function shopGet(service: ServiceKey, path: string, data: Fields): Promise<OutgoingRequest> {
  const { token, shopId } = await ensureAuth();
  const fields = { ...data, ...(token && { token }), ...(shopId && { supplierId: shopId }) };
  return { url: DOMAINS[service] + path + buildGetQuery(fields) };
}

async function shopEnvelope(
  service: ServiceKey,
  path: string,
  body: Fields,
): Promise<SignedRequestEnvelope> {
  const { token, shopId } = await ensureAuth();
  const { supplierId: _callers, ...fields } = body;
  return buildPostParams(
    {
      ...fields,
      ...(token && { token }),
      ...(shopId && wantsShopInBody(service, path, body) && { supplierId: shopId }),
    },
    { supplierId: shopId },
  );
}

/** The order service looks for the shop in the body too, unless the body names one in its own way. */
function wantsShopInBody(service: ServiceKey, path: string, body: Fields): boolean {
  return (
    service === 'order_oc' &&
    path !== PATHS.gladeConfirmDelivery &&
    !('shopCode' in body || 'shopId' in body)
  );
}

/** The session that a request goes out with; nothing when nobody is logged in. */
async function ensureAuth(): Promise<{ token?: string; shopId?: string }> {
  const token = await getToken();
  if (!token) return {};
  const shopId = textOf(await resolveShopIdFromLocalOrDecorate()).trim();
  return { token, shopId };
}

async function required(read: () => Promise<string | undefined>): Promise<string> {
  const value = await read();
  if (!value) throw new Error('请先登录');
  return value;
}
