import { smsCodesOf } from '../accounts/smsCodes';
import { dayFrom } from '../core/dayFrom';
import { pageOf } from '../core/pageOf';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dashDay, dayOf } from '../core/stamp';
import { yuan } from '../core/yuan';

const merchant = service('user_merchant');
const finance = service('finace_center', { access: 'token' });

/** What 守苑人 are paid for their deliveries, and the account to which it goes. */
export const payoutOperations = [
  merchant.get('/pub/commercial/groveKeeperInfo', (call) => {
    const { number } = payoutAccountOf(call);
    if (number === undefined) throw new Refusal('未绑定支付宝账号');
    return { pay_account: number };
  }),

  merchant.get('/pub/commercial/groveKeeperModify', (call) => {
    const { account, field } = call;
    const payoutAccount = payoutAccountOf(call);
    if (field('old_account') !== (payoutAccount.number ?? ''))
      throw new Refusal('旧支付宝账号有误');
    const fault = smsCodesOf(call).spend(account.mobile, field('captcha'), 'payout account');
    if (fault) throw new Refusal(fault);
    payoutAccount.number = field('account');
  }),

  finance.post('/finance/admin/pay/detail/Grove', (call) => {
    const { account, world, field } = call;
    const shop = world.shops.find(
      ({ id, commercialId }) =>
        account.shopIds.includes(id) && String(commercialId) === field('commercialIds'),
    );
    if (!shop) throw new Refusal('商户不存在');
    // This service answers the rows alone, without their total.
    return pageOf(payoutsOf({ shop, world }), call, (payout) => payout).list;
  }),
];

/** Who has only just begun has bound none. */
export const payoutAccountOf = perShop((shop): { number?: string } =>
  shop.isNew ? {} : { number: shop.groveKeeper ? 'zhouxiaomin@example.com' : '' },
);

/** One for each day, the newest first. */
const payoutsOf = perShop((shop, world) => {
  if (!shop.groveKeeper || shop.isNew) return [];
  return Array.from({ length: 45 }, (_, index) => {
    const day = dayFrom(world.now(), -1 - index);
    return {
      scheduleBillCode: `DK${dayOf(day)}${shop.commercialId}`,
      actualPayDate: dashDay(day),
      billAmount: yuan(2300 + ((index * 977) % 5400)),
    };
  });
});
