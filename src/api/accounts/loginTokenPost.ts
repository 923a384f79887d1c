import { type ApiResult, failure } from '../../net/answer';
import { buildPostParams } from '../../net/envelope';
import { jsonPost, send } from '../../net/sender';
import { getShopId, getToken } from '../../session/session';
import type { ApiRecord } from '../values';

/** Signed POST to the merchant service's endpoints that take the login as `login_token`. */
export async function apiPostUserMerchantPhpWithLoginToken(
  path: string,
  fields: ApiRecord,
): Promise<ApiResult> {
  const login_token = (await getToken())?.trim();
  if (!login_token) return failure('请先登录');
  return send(async () => {
    const supplierId = await getShopId();
    const envelope = buildPostParams({ login_token, ...fields }, { supplierId });
    return jsonPost('user_merchant', path, envelope);
  });
}
