import { constants, createPublicKey, publicDecrypt } from 'node:crypto';
import { PICTURE_ANSWERS } from '../simulator/accounts/pictureCaptcha';
import { getAccountInfo, login, loginBySms, resetPasswordBySms } from '../src/api/accounts/account';
import { sendMerchantPubCaptchaSms } from '../src/api/accounts/smsCheckcodes';
import { postMerchantSettleInfo } from '../src/api/application/application';
import { uploadImage } from '../src/api/documents/uploadImage';
import { postMerchantSettleDecorateInfo, postSettleOpenProgress } from '../src/net/currentShop';
import { DOMAINS } from '../src/net/domains';
import { buildPostParams } from '../src/net/envelope';
import { PATHS } from '../src/net/paths';
import { getToken } from '../src/session/session';
import { settings } from '../src/settings';
import { logInAs, useSimulator } from './simulator';

const simulator = useSimulator();

describe('a call is refused', () => {
  const good = () => buildPostParams({ account: '13800138000' });
  const cases: [why: string, envelope: () => object, message: string][] = [
    [
      'when its data was changed on the way',
      () => ({ ...good(), data: '{"account":"1"}' }),
      '签名错误',
    ],
    ['without a signature', () => ({ ...good(), sign: undefined }), '签名错误'],
    ['without a device id', () => ({ ...good(), device_id: undefined }), '缺少参数 device_id'],
    ['with a time in milliseconds', () => ({ ...good(), time: `${Date.now()}` }), '请求时间有误'],
  ];

  test.each(cases)('%s', async (_, envelope, message) => {
    const answer = await fetch(DOMAINS.user_merchant + PATHS.signByPwd, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(envelope()),
    });
    expect(await answer.json()).toEqual({ code: 1, msg: message, data: null });
  });
});

test('a login reaches its own shops only', async () => {
  expect(await login('13800138000', 'abc123')).toEqual({ success: true });
  const account = simulator.world.accountOf('13800138000');
  expect(await getAccountInfo()).toMatchObject({ data: { shop_id: String(account?.shopIds[0]) } });

  account?.shopIds.splice(0);
  expect(await getAccountInfo()).toMatchObject({ success: false, message: '无权操作该店铺' });
});

test('a new password needs the picture and a fresh code, and ends the old login', async () => {
  const mp = '13800138001';
  await logInAs(mp);
  const { imageCaptcha } = await sendMerchantPubCaptchaSms({ mp });
  const answerWith = (verificationValue = '') =>
    sendMerchantPubCaptchaSms({
      mp,
      verificationKey: imageCaptcha?.verificationKey,
      verificationValue,
    });

  expect(await answerWith('0000')).toMatchObject({ message: '图形验证码错误，请重新输入' });
  expect(await answerWith(PICTURE_ANSWERS[0])).toEqual({ success: true });
  expect(await answerWith(PICTURE_ANSWERS[0])).toMatchObject({
    message: '图形验证码已失效，请换一张',
  });

  const reset = (captcha: string) => resetPasswordBySms({ mp, captcha, newPassword: 'new-Pass1' });
  expect(await reset('654321')).toMatchObject({ message: '验证码错误，请重新输入' });
  expect(await reset('123456')).toMatchObject({ success: true });
  expect(await reset('123456')).toMatchObject({ message: '验证码已失效，请重新获取' });

  expect(await getAccountInfo()).toMatchObject({ message: '登录已失效，请重新登录' });
  expect(await login(mp, 'abc123')).toMatchObject({ message: '账号或密码错误' });
  expect(await login(mp, 'new-Pass1')).toEqual({ success: true });
});

test('the slide check hands out a token that the public key opens', async () => {
  const mp = '13800138000';
  const { graphTokenEnc = '' } = await sendMerchantPubCaptchaSms({ mp });
  const key = createPublicKey(settings.keys.graphTokenPublicKey);
  const block = publicDecrypt(
    { key, padding: constants.RSA_NO_PADDING },
    Buffer.from(graphTokenEnc, 'base64'),
  );
  const graphToken = block.subarray(1, block.indexOf(0, 1)).toString();

  expect(await sendMerchantPubCaptchaSms({ mp, graphToken })).toEqual({ success: true });
  expect(await sendMerchantPubCaptchaSms({ mp, graphToken })).toMatchObject({
    message: '滑块验证已失效，请重新验证',
  });
  expect(await loginBySms(mp, '123456')).toEqual({ success: true });
  expect(await getToken()).toBeTruthy();
});

test('the code that logged an applicant in opens their application too', async () => {
  const mp = '13800138012';
  await sendMerchantPubCaptchaSms({ mp });
  expect(await loginBySms(mp, '123456')).toEqual({ success: true });
  expect(await postMerchantSettleInfo(mp, '123456')).toMatchObject({ data: { mp, stage: 2 } });
  expect(await postMerchantSettleInfo(mp, '123456')).toMatchObject({ success: false });
});

test.each([
  ['13800138000', 1068231, 5],
  ['13800138015', 1068603, 1],
  ['13800138013', 0, 0],
])('the platform knows how far the shop of %s is on its way', async (mobile, shopId, done) => {
  expect(await postMerchantSettleDecorateInfo(mobile)).toMatchObject({ data: { shop_id: shopId } });
  expect(await postSettleOpenProgress(mobile)).toMatchObject({
    data: { shop_id: shopId, completed_count: done },
  });
});

test('an uploaded picture stands under the address that comes back', async () => {
  const { url = '', fssId } = await uploadImage('file:///storage/DCIM/menu.jpg');
  expect(fssId).toMatch(/^\d+$/);
  const picture = await fetch(url);
  expect(picture.headers.get('content-type')).toBe('image/png');
  expect((await picture.arrayBuffer()).byteLength).toBeGreaterThan(0);
});

test('the next calls of a path end as they were told to', async () => {
  const path = PATHS.accountInfo;
  await logInAs('13800138000');
  simulator.next({ path, cut: true });
  simulator.next({ path, text: '<html>502 Bad Gateway</html>', status: 502 });

  expect(await getAccountInfo()).toMatchObject({ message: '网络异常，请重试' });
  expect(await getAccountInfo()).toMatchObject({ message: '服务器返回异常，请稍后重试' });
  expect(await getAccountInfo()).toMatchObject({ success: true });
  expect(simulator.log.map((call) => call.path)).toEqual([path, path, path]);
});
