import { settings } from '../src/settings';
import { md5, openMobile } from './cipher';
import { openPlain } from './envelope';
import { type Opened, type Operation, Refusal } from './operation';
import type { World } from './world';

export const captchaOperations: Operation[] = [
  {
    service: 'user_merchant',
    method: 'POST',
    path: '/pub/captcha/get',
    access: 'open',
    open: openPlain,
    handle({ world, data }) {
      const mobile = openMobile(data.mp);
      if (!mobile || data.mp !== data.mp_encryption) throw new Refusal('手机号有误');
      return challengeFor(world, mobile, data) ?? sendCode(world, mobile);
    },
  },
  {
    service: 'smsj',
    method: 'POST',
    path: '/smsj/v1/message/send_checkcode',
    access: 'open',
    open: openSmsCall,
    handle({ world, data }) {
      const mobile = String(data.mobile ?? openMobile(data.mobile_encryption));
      return challengeFor(world, mobile, data) ?? sendCode(world, mobile);
    },
  },
];

/** What the platform wants first of somebody who asks for a code, if anything. */
function challengeFor(world: World, mobile: string, data: Record<string, unknown>) {
  const { pictureCaptchas, slideCaptchas } = world;
  if (data.verificationKey !== undefined) {
    refuseOn(pictureCaptchas.check(data.verificationKey, data.verificationValue));
    return undefined;
  }
  if (data.graph_token !== undefined) {
    refuseOn(slideCaptchas.check(data.graph_token));
    return undefined;
  }
  const guard = world.accountOf(mobile)?.smsGuard;
  if (guard === 'picture') return pictureCaptchas.ask();
  if (guard === 'slide') return { graph_token: slideCaptchas.ask() };
  return undefined;
}

function sendCode(world: World, mobile: string) {
  if (!/^1\d{10}$/.test(mobile)) throw new Refusal('手机号有误');
  world.smsCodes.send(mobile);
  return {};
}

function refuseOn(complaint: string | undefined) {
  if (complaint) throw new Refusal(complaint);
}

/** The SMS service has a sign of its own, over the query and the body. */
async function openSmsCall(request: Request): Promise<Opened> {
  const query = new URL(request.url).search.slice(1);
  const [signed, sign] = query.split('&sign=');
  const body = await request.text();
  if (!/^appid=1&appplt=iph&appver=[^&]+$/.test(signed ?? '')) throw new Refusal('参数错误');
  if (sign !== md5(`${signed}${body}${settings.keys.smsCheckcode}`)) throw new Refusal('签名错误');
  return { data: JSON.parse(body) };
}
