import { logInAs } from '../../test/simulator';
import { markPrivacyConsentAgreedInMemory } from '../session/consent';
import { clearAuth, setAccountId, setShopId } from '../session/session';
import { askAsMerchant, judgeByCode } from './merchantRequest';

const network = jest.spyOn(globalThis, 'fetch');

beforeEach(async () => {
  markPrivacyConsentAgreedInMemory();
  await logInAs('13800138000');
  network.mockReset();
  network.mockImplementation(async () => new Response('{"resultCode":0,"data":[7]}'));
});

const ask = () =>
  askAsMerchant(
    ({ token, merchantId }) => ({
      service: 'im_logic',
      path: `/v1/tim/merchants/${merchantId}`,
      method: 'PUT',
      query: { pinned: 0, name: '甲 乙', empty: '', missing: undefined },
      headers: { token },
      body: { text: '少放辣' },
    }),
    ({ resultCode }) => resultCode,
  );

test('a call carries the login in its headers, and leaves out what is empty', async () => {
  expect(await ask()).toEqual({ success: true, data: [7] });
  const [address, init] = network.mock.lastCall ?? [];
  expect(String(address)).toMatch(
    /im_logic\/im\/v1\/tim\/merchants\/1068231\?pinned=0&name=%E7%94%B2\+%E4%B9%99$/,
  );
  expect(init).toMatchObject({
    method: 'PUT',
    headers: { token: expect.stringMatching(/./), 'Content-Type': 'application/json' },
    body: '{"text":"少放辣"}',
  });
});

test('without a shop the account stands for it, and without a login nothing is sent', async () => {
  await setShopId('');
  await setAccountId('55');
  await ask();
  expect(network.mock.lastCall?.[0]).toContain('/merchants/55?');

  await clearAuth();
  expect(await ask()).toEqual({ success: false, kind: 'loginExpired', message: '请先登录' });
  expect(network).toHaveBeenCalledTimes(1);
});

const SUCCESS = { success: true };
test.each<[body: string, status: number, result: object]>([
  ['{"data":5}', 200, { ...SUCCESS, data: 5 }],
  ['{"err":"0","data":1068231000000000101}', 200, { ...SUCCESS, data: '1068231000000000101' }],
  ['{"err":1,"msg":"通知不存在"}', 200, { success: false, message: '通知不存在' }],
  ['{"err":"abc"}', 200, { success: false, message: '请求失败' }],
  ['{"code":1,"msg":"网关繁忙"}', 200, { success: false, message: '网关繁忙' }],
  ['{"code":200,"data":7}', 200, { ...SUCCESS, data: 7 }],
  ['{"status":"200","data":7}', 200, { ...SUCCESS, data: 7 }],
  ['{"status":200,"code":401,"msg":"无权限"}', 200, { success: false, message: '无权限' }],
  ['{"code":200,"success":false,"msg":"无权限"}', 200, { success: false, message: '无权限' }],
  ['{}', 200, { success: false, kind: 'noAnswer', message: '服务器返回空内容' }],
  ['{}', 500, { success: false, message: 'HTTP 500' }],
  ['<html>', 200, { success: false, kind: 'noAnswer', message: '数据解析失败' }],
  ['<html>', 502, { success: false, kind: 'noAnswer', message: '请求失败(502)' }],
  ['Not found', 404, { success: false, message: '请求失败(404)' }],
])('%s with the status %i', (body, status, result) => {
  expect(judgeByCode(({ err }) => err)(body, status)).toEqual(result);
});
