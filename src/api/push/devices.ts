import type { ApiResult } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { APP_SHORT_VERSION } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { type Fields, send } from '../../net/sender';
import { getShopId, getToken } from '../../session/session';
import { formEncode } from '../../util/percentEncode';

/** Under which token a push kit reaches this phone. */
export interface PushToken {
  token: string;
  /** 0 Xiaomi, 1 Huawei, 2 Getui. */
  brandType: number;
  deviceType: number;
}

/** Lets the platform tell this phone what happens in the open shop, and in no other. */
export function registerMpnsDevice({
  token,
  brandType,
  deviceType,
}: PushToken): Promise<ApiResult> {
  return askForShop((session) => ({
    method: 'POST',
    body: {
      device_token: token,
      user_token: session.token,
      user_id: session.shopId,
      brand_type: brandType,
      device_type: deviceType,
    },
  }));
}

export function unregisterMpnsDevice({ token }: PushToken): Promise<ApiResult> {
  return askForShop((session) => ({
    method: 'DELETE',
    query: { device_token: token, user_id: session.shopId, tk: session.token },
  }));
}

/** The time limit of these calls. It is short because a logout waits for them. */
const LIMIT_MS = 5000;

function askForShop(
  compose: (session: { token: string; shopId: string }) => {
    method: string;
    query?: Fields;
    body?: Fields;
  },
): Promise<ApiResult> {
  return send(async () => {
    const [token, shopId] = await Promise.all([getToken(), getShopId()]);
    if (!token || !shopId) throw new Error('请先登录');
    const { method, query, body } = compose({ token, shopId });
    const app = { appplt: 'aph', appid: 1, innerAppId: 4, appver: APP_SHORT_VERSION };
    return {
      url: `${DOMAINS.push_java}${PATHS.pushDevice}?${formEncode({ ...app, ...query })}`,
      init: {
        method,
        headers: { 'Content-Type': 'application/json' },
        body: body && JSON.stringify(body),
      },
      limitMs: LIMIT_MS,
    };
  });
}
