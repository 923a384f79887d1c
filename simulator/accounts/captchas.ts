import { settings } from '../../src/settings';
import type { OpenCall } from '../core/call';
import { md5, openMobile } from '../core/cipher';
import { type Opened, readPlain } from '../core/envelope';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { pictureCaptchasOf } from './pictureCaptcha';
import { slideCaptchasOf } from './slideCaptcha';
import { smsCodesOf } from './smsCodes';

export const captchaOperations = [
  service('user_merchant').post(
    '/pub/captcha/get',
    (call) => {
      const mobile = openMobile(call.data.mp);
      if (!mobile || call.data.mp !== call.data.mp_encryption) throw new Refusal('手机号有误');
      return challengeFor(call, mobile) ?? sendCode(call, mobile);
    },
    { access: 'open', read: readPlain },
  ),

  service('smsj').post(
    '/smsj/v1/message/send_checkcode',
    (call) => {
      const mobile = call.field('mobile') || String(openMobile(call.data.mobile_encryption));
      return challengeFor(call, mobile) ?? sendCode(call, mobile);
    },
    { access: 'open', read: readSmsCall },
  ),
];

/** What the platform wants first of somebody who asks for a code, if anything. */
function challengeFor(call: OpenCall, mobile: string) {
  const { world, data } = call;
  if (data.verificationKey !== undefined) {
    refuseOn(pictureCaptchasOf(call).check(data.verificationKey, data.verificationValue));
    return undefined;
  }
  if (data.graph_token !== undefined) {
    refuseOn(slideCaptchasOf(call).check(data.graph_token));
    return undefined;
  }
  const guard = world.accountOf(mobile)?.smsGuard;
  if (guard === 'picture') return pictureCaptchasOf(call).ask();
  if (guard === 'slide') return { graph_token: slideCaptchasOf(call).ask() };
  return undefined;
}

function sendCode(call: OpenCall, mobile: string) {
  if (!/^1\d{10}$/.test(mobile)) throw new Refusal('手机号有误');
  smsCodesOf(call).send(mobile);
  return {};
}

function refuseOn(complaint: string | undefined) {
  if (complaint) throw new Refusal(complaint);
}

/** The SMS service has a sign of its own, over the query and the body. */
async function readSmsCall(request: Request): Promise<Opened> {
  const query = new URL(request.url).search.slice(1);
  const [signed, sign] = query.split('&sign=');
  const body = await request.text();
  if (!/^appid=1&appplt=iph&appver=[^&]+$/.test(signed ?? '')) throw new Refusal('参数错误');
  if (sign !== md5(`${signed}${body}${settings.keys.smsCheckcode}`)) throw new Refusal('签名错误');
  return { data: JSON.parse(body) };
}
