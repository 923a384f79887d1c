import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { toCents, yuan } from '../core/yuan';
import type { Promotion } from './promotion';
import { storePromotion } from './promotionBook';

const { post } = service('promotion_base');

/** A coupon that customers take on the shop's page. */
interface CouponTier {
  amount_condition: string;
  amount: string;
  coupon_num: number;
  ttl: string;
  for_user: string;
}

export const couponOperations = [
  post('/pub/shop/addActivity', (call) => {
    if (call.field('business_code') !== call.shop.businessCode) throw new Refusal('业务类型有误');
    if (call.field('school_id') !== String(call.shop.schoolId)) throw new Refusal('校区有误');
    const coupons = call.data.coupon_list as CouponTier[];
    if (!coupons?.length || !coupons.every(isSound)) throw new Refusal('优惠券设置有误');
    return storePromotion(call, '6').promotion_id;
  }),
];

function isSound({ amount_condition, amount, coupon_num, ttl, for_user }: CouponTier): boolean {
  const off = toCents(amount);
  return (
    off > 0 &&
    off < toCents(amount_condition) &&
    coupon_num > 0 &&
    Number(ttl) > 0 &&
    ['0', '1', '2'].includes(for_user)
  );
}

/** What the detail of coupons tells beside their row. The figures of a single one stand apart. */
export function couponDetail({ body, beginsAt, uses }: Promotion, now: Date) {
  const coupons = body.coupon_list as CouponTier[];
  const tiers = coupons.map((coupon, index) => {
    // An order uses the best coupon that it can.
    const used = uses.filter(({ off }) => off === toCents(coupon.amount));
    const taken = beginsAt <= now ? Math.min(coupon.coupon_num, used.length + 12 - index) : 0;
    const { amount_condition, amount, ttl, for_user } = coupon;
    return {
      tier: { amount_condition, amount, ttl, for_user },
      figures: {
        left_num: coupon.coupon_num - taken,
        send_num: taken,
        used_num: used.length,
        promotion_cost: yuan(used.reduce((sum, { off }) => sum + off, 0)),
      },
    };
  });
  const [only] = tiers;
  if (only && tiers.length === 1) return { coupon_list: [only.tier], coupon_stat: only.figures };
  return { coupon_list: tiers.map(({ tier, figures }) => ({ ...tier, ...figures })) };
}
