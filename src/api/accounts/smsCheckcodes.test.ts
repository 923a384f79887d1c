import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  sendLoginSmsCheckcode,
  sendMerchantPubCaptchaSms,
  sendPlainSmsCheckcode,
} from './smsCheckcodes';

const simulator = useSimulator();
const mp = '13800138010';

test('no request goes out without a mobile', async () => {
  const missing = { success: false, message: '手机号为空' };
  expect(await sendMerchantPubCaptchaSms({ mp: ' ' })).toEqual(missing);
  expect(await sendPlainSmsCheckcode({ mobile: ' ' })).toEqual(missing);
  expect(simulator.log).toEqual([]);
});

const challenge = { verificationKey: ' k ', verificationToken: 'AAAA' };
const picture = (imageUri: string) => ({
  success: false,
  needImageCaptcha: true,
  imageCaptcha: { verificationKey: 'k', imageUri },
});

test.each<[string, unknown, object]>([
  [
    'an image captcha inside the payload',
    { code: 0, data: { data: challenge } },
    picture('data:image/png;base64,AAAA'),
  ],
  [
    'an image captcha beside the payload',
    { code: 0, verification_key: 'k', verification_token: 'data:image/gif;base64,A' },
    picture('data:image/gif;base64,A'),
  ],
  [
    'a blank challenge',
    { code: 0, data: { verificationKey: ' ', verificationToken: 'A' } },
    { success: true },
  ],
  [
    'a slide check',
    { code: 1, msg: '请完成滑块验证', data: { graph_token: 'enc' } },
    {
      success: false,
      needSlideCaptcha: true,
      graphTokenEnc: 'enc',
      message: '请完成滑块验证',
    },
  ],
  [
    'a refusal passed on inside a success',
    { code: 0, data: { data: { flag: '0', message: ' 发送太频繁 ' } } },
    { success: false, message: '发送太频繁' },
  ],
  [
    'a refusal without words',
    { code: 0, data: { flag: '0', message: ' ' } },
    { success: false, message: '请求失败' },
  ],
  ['a flag of 1 and a code', { code: 0, data: { flag: 1 } }, { success: true }],
  ['a failure that says SUCCESS', { code: 9, msg: 'SUCCESS' }, { message: '发送失败' }],
])('the merchant service answers with %s', async (_, answer, result) => {
  simulator.next({ path: PATHS.captchaGet, answer });
  expect(await sendMerchantPubCaptchaSms({ mp })).toMatchObject(result);
});

test('the answer to the picture goes alone when both challenges are solved', async () => {
  await sendMerchantPubCaptchaSms({
    mp,
    verificationKey: ' k ',
    verificationValue: ' 8a2f ',
    graphToken: 'g',
  });
  const [call] = simulator.log;
  expect(Object.keys(call?.data ?? {})).toEqual([
    'mp',
    'mp_encryption',
    'verificationKey',
    'verificationValue',
  ]);
  expect(call?.data).toMatchObject({ verificationKey: 'k', verificationValue: '8a2f' });
});

test('the SMS service accepts the sign of either request', async () => {
  expect(await sendPlainSmsCheckcode({ mobile: ` ${mp} ` })).toEqual({ success: true });
  expect(await sendLoginSmsCheckcode({ mobile: mp, appShortVersion: '9.9' })).toEqual({
    success: true,
  });
  expect(simulator.log[0]?.data).toEqual({ mobile: mp, type: 101 });
});

test('a slide check of the SMS service counts before its success', async () => {
  simulator.next({ path: PATHS.sendCheckcode, answer: { code: 0, data: { graphToken: 'enc' } } });
  expect(await sendPlainSmsCheckcode({ mobile: mp })).toEqual({
    success: false,
    needSlideCaptcha: true,
    graphTokenEnc: 'enc',
    message: '需完成图形验证后再发送短信',
  });
});
