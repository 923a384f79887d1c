import type { Account } from './account';
import { accountRecord } from './accountRecord';
import { tokenOf } from './caller';
import { openMobile, openPassword } from './cipher';
import { type Call, type Operation, Refusal } from './operation';

const service = 'user_merchant';

export const accountOperations: Operation[] = [
  {
    service,
    method: 'POST',
    path: '/pub/account/signByPwd',
    access: 'open',
    handle({ world, data }) {
      const account = world.accountOf(String(data.account));
      if (!account || openPassword(data.password) !== account.password) {
        throw new Refusal('账号或密码错误');
      }
      return loginOf(account);
    },
  },
  {
    service,
    method: 'POST',
    path: '/pub/account/signBySms',
    access: 'open',
    handle: (call) => loginOf(accountWithCode(call, 'login')),
  },
  {
    service,
    method: 'POST',
    path: '/pub/account/forgetPwd',
    access: 'open',
    handle(call) {
      const password = openPassword(call.data.password);
      if (!password) throw new Refusal('请输入新密码');
      accountWithCode(call, 'password').password = password;
      return {};
    },
  },
  {
    service,
    method: 'GET',
    path: '/pub/account/getInfoByToken',
    access: 'token',
    handle({ account, shop, origin }) {
      if (!account || !shop) throw new Refusal('该账号还没有店铺');
      return accountRecord(account, shop, origin);
    },
  },
];

/** An applicant has no shop yet, so their answer names none. */
function loginOf(account: Account) {
  return { token: tokenOf(account), shop_id: account.shopIds[0], account_id: account.id };
}

function accountWithCode({ world, data }: Call, purpose: string): Account {
  const mobile = openMobile(data.mp);
  if (!mobile || data.mp !== data.mp_encryption) throw new Refusal('手机号有误');
  const account = world.accountOf(mobile);
  if (!account) throw new Refusal('该手机号尚未注册');
  const complaint = world.smsCodes.spend(mobile, data.captcha, purpose);
  if (complaint) throw new Refusal(complaint);
  return account;
}
