import type { Account } from '../core/account';
import type { OpenCall } from '../core/call';
import { tokenOf } from '../core/caller';
import { openMobile, openPassword } from '../core/cipher';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { insuranceOf } from '../insurance/insurance';
import { bankAccountOf } from '../settlement/banks';
import { storefrontOf } from '../shops/storefront';
import { accountRecord } from './accountRecord';
import { smsCodesOf } from './smsCodes';

const { get, post } = service('user_merchant', { access: 'open' });

export const loginOperations = [
  post('/pub/account/signByPwd', ({ world, data, field }) => {
    const account = world.accountOf(field('account'));
    if (!account || openPassword(data.password) !== account.password) {
      throw new Refusal('账号或密码错误');
    }
    return loginOf(account);
  }),

  post('/pub/account/signBySms', (call) => loginOf(accountWithCode(call, 'login'))),

  post('/pub/account/forgetPwd', (call) => {
    const password = openPassword(call.data.password);
    if (!password) throw new Refusal('请输入新密码');
    accountWithCode(call, 'password').password = password;
  }),

  get(
    '/pub/account/getInfoByToken',
    (call) => {
      const { account, shop, origin } = call;
      if (!shop) return { mp: account.mobile };
      return {
        ...accountRecord(account, shop, storefrontOf(call), origin),
        punctual_arrive: insuranceOf(call).isOn ? '1' : '0',
        saas_bank_status: bankAccountOf(call).bank_account_encryption ? '1' : '0',
      };
    },
    { access: 'token' },
  ),
];

/** An applicant has no shop yet, so their answer names none. */
function loginOf(account: Account) {
  return { token: tokenOf(account), shop_id: account.shopIds[0], account_id: account.id };
}

function accountWithCode(call: OpenCall, purpose: string): Account {
  const { world, data } = call;
  const mobile = openMobile(data.mp);
  if (!mobile || data.mp !== data.mp_encryption) throw new Refusal('手机号有误');
  const account = world.accountOf(mobile);
  if (!account) throw new Refusal('该手机号尚未注册');
  const complaint = smsCodesOf(call).spend(mobile, data.captcha, purpose);
  if (complaint) throw new Refusal(complaint);
  return account;
}
