import { removeSecret } from '../platform/secretStore';
import * as consent from '../session/consent';
import { clearAuth, setAccountId, setShopId, setToken } from '../session/session';
import { PATHS } from './paths';
import {
  apiGet,
  apiGetWithBigInt,
  apiPost,
  apiPostFormSignedPhp,
  apiPostToDomain,
  apiPostWithBigInt,
  apiPostWithShopId,
} from './requests';
import {
  apiGetSignedPayload,
  apiGetSignedPayloadInsertionOrder,
  apiPostFormUrlEncodedNoSign,
  apiPostJsonNoSign,
  apiPostNoAuth,
  apiPostPhpSignedFormUrlEncoded,
} from './sender';

const network = jest.spyOn(globalThis, 'fetch');

function answerWith(body: string, status = 200) {
  network.mockImplementation(async () => new Response(body, { status }));
}

/** The last request as the service opens it: what was sent, and the business fields in it. */
function lastRequest() {
  const [address, init] = network.mock.lastCall ?? [];
  const url = new URL(String(address));
  const body = String(init?.body ?? '');
  const sent: Record<string, string> = body.startsWith('{')
    ? JSON.parse(body)
    : Object.fromEntries(new URLSearchParams(body || url.search));
  const type = new Headers(init?.headers).get('Content-Type');
  return { path: url.pathname, type, sent, data: sent.data && JSON.parse(sent.data) };
}

const ALL = {
  apiGet,
  apiGetSignedPayload,
  apiGetSignedPayloadInsertionOrder,
  apiGetWithBigInt,
  apiPost,
  apiPostFormSignedPhp,
  apiPostPhpSignedFormUrlEncoded,
  apiPostNoAuth,
  apiPostToDomain,
  apiPostWithShopId,
  apiPostWithBigInt,
  apiPostJsonNoSign,
  apiPostFormUrlEncodedNoSign,
};

beforeEach(async () => {
  network.mockReset();
  answerWith('{"code":0,"data":1}');
  await clearAuth();
});

test('nothing is sent before the consent', async () => {
  const agreed = jest.spyOn(consent, 'isPrivacyConsentAgreedSync').mockReturnValue(false);
  for (const request of Object.values(ALL)) {
    const refusal = { success: false, message: '请先同意隐私政策' };
    expect(await request('order_oc', '/x', {})).toMatchObject(refusal);
  }
  expect(network).not.toHaveBeenCalled();
  agreed.mockRestore();
});

describe('after the consent', () => {
  beforeEach(async () => {
    consent.markPrivacyConsentAgreedInMemory();
    await setToken('t1');
    await setShopId(' 77 ');
    await setAccountId('5');
  });

  test('a GET names the login and the current shop, whatever the caller says', async () => {
    await apiGet('order_oc', PATHS.orderList, { supplierId: '1', token: 'old', page: 2 });
    expect(lastRequest()).toMatchObject({
      path: '/services/order_oc/supplier/order/list',
      data: { page: 2, supplierId: '77', token: 't1' },
    });
  });

  test.each([
    [
      'order_oc',
      PATHS.cancelOrder,
      { supplierId: '1', id: 3 },
      { id: 3, token: 't1', supplierId: '77' },
    ],
    ['order_oc', PATHS.notifyTake, { shopId: '5' }, { shopId: '5', token: 't1' }],
    ['order_oc', PATHS.notifyTake, { shopCode: '' }, { shopCode: '', token: 't1' }],
    ['order_oc', PATHS.gladeConfirmDelivery, {}, { token: 't1' }],
    ['user_merchant', PATHS.shopFeedback, { supplierId: '1' }, { token: 't1' }],
  ] as const)('a POST to %s %s of %j', async (service, path, body, data) => {
    for (const request of [apiPost, apiPostWithBigInt, apiPostFormSignedPhp]) {
      await request(service, path, body);
      expect(lastRequest().data).toEqual(data);
      expect(lastRequest().sent.supplierId).toBe('77');
    }
  });

  test('the body takes the form that the service reads', async () => {
    await apiPost('user_merchant', '/x', {});
    expect(lastRequest().type).toBe('application/json');
    await apiPostFormSignedPhp('user_merchant', '/x', { name: '面 +' });
    expect(lastRequest()).toMatchObject({
      type: 'application/x-www-form-urlencoded; charset=utf-8',
      data: { name: '面 +' },
    });
    await apiPostFormUrlEncodedNoSign('imgsvc', '/x', { a: true, b: null, c: 1 });
    expect(lastRequest()).toMatchObject({
      type: 'application/x-www-form-urlencoded',
      sent: { a: 'true', c: '1' },
    });
    await apiPostJsonNoSign('ad_java', '/x', { a: 1 });
    expect(lastRequest().sent).toEqual({ a: 1 });
  });

  test('the account requests name the account, and ask for a login first', async () => {
    await apiPostWithShopId('order_oc', '/x', { shopId: '9' });
    expect(lastRequest().data).toEqual({ token: 't1', shopId: '5' });

    network.mockClear();
    await setAccountId('');
    const refusal = { success: false, message: '请先登录' };
    expect(await apiPostWithShopId('order_oc', '/x', {})).toMatchObject(refusal);
    await removeSecret('@qiv_token');
    expect(await apiPostToDomain('finace_center', '/x', {})).toMatchObject(refusal);
    expect(network).not.toHaveBeenCalled();
  });

  test('without a login the others go out without session values', async () => {
    await setToken(undefined);
    await apiPost('order_oc', '/x', { supplierId: '1' });
    expect(lastRequest().data).toEqual({});
    expect(lastRequest().sent).not.toHaveProperty('supplierId');
    await apiGet('order_oc', '/x', { supplierId: '1' });
    expect(lastRequest().data).toEqual({ supplierId: '1' });
  });

  test('an answer is judged by its body, not by its status', async () => {
    answerWith('{"code":0}', 404);
    expect(await apiPost('order_oc', '/x', {})).toEqual({ success: true, data: { code: 0 } });
    answerWith('<html>', 500);
    const page = { success: false, message: '服务器返回异常，请稍后重试' };
    expect(await apiPost('order_oc', '/x', {})).toMatchObject(page);
    expect(await apiGetWithBigInt('order_oc', '/x')).toMatchObject(page);
    answerWith('no JSON');
    for (const request of [apiPostToDomain, apiGetWithBigInt]) {
      expect(await request('order_oc', '/x', {})).toMatchObject({
        success: false,
        message: '数据解析失败，请稍后重试',
      });
    }
  });

  test('a request without an answer is a value too', async () => {
    network.mockRejectedValue(new TypeError('fetch failed'));
    const plain = { success: false, message: '网络异常，请重试' };
    expect(await apiGet('order_oc', '/x')).toMatchObject(plain);
    const mapped = { success: false, message: expect.stringContaining('网络请求失败') };
    expect(await apiPostFormSignedPhp('order_oc', '/x', {})).toMatchObject(mapped);
    expect(await apiPostNoAuth('user_merchant', '/login', {})).toMatchObject({
      ...mapped,
      requestUrl: expect.stringMatching(/\/services\/user_merchant\/login$/),
    });
    // What may be wrong with a build is no merchant's business.
    Object.assign(globalThis, { __DEV__: false });
    expect(await apiPostNoAuth('user_merchant', '/login', {})).toMatchObject(plain);
    Object.assign(globalThis, { __DEV__: true });
  });
});
