/*
 * Creates group-buys and computes the figures shown in their detail. A create call is checked for
 * a name and sound tiers before storePromotion checks the times and keeps the raw body under type
 * '12'. The detail later reads that same body back and sums the promotion's uses by how each group
 * ended.
 */
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { yuan } from '../core/yuan';
import type { Promotion } from './promotion';
import { storePromotion } from './promotionBook';

const { post } = service('promotion_base');

/** What a group of so many pays, in percent. */
interface GroupTier {
  /**
   * Both come as text and are turned into numbers only for checking; the detail prints them as
   * they were sent.
   */
  number: string;
  discount: string;
}

export const groupBuyOperations = [
  post('/pub/shop/createGroupActivity', (call) => {
    if (!call.field('promotion_name').trim()) throw new Refusal('请填写活动名称');
    const tiers = call.data.promotion_slot as GroupTier[];
    // The body is only cast, not parsed, so a missing or empty list has to be refused here: the
    // detail maps over the tiers without a check of its own.
    if (!tiers?.length || !tiers.every(isSound)) throw new Refusal('拼团档位有误');
    return storePromotion(call, '12');
  }),
];

/**
 * Text that is no number becomes NaN, fails each comparison and is refused. A discount of 100 is
 * refused too, since the group would save nothing.
 */
function isSound({ number, discount }: GroupTier): boolean {
  return Number(number) >= 2 && Number(discount) > 0 && Number(discount) < 100;
}

/** What the detail of a group-buy tells beside its row. */
export function groupBuyDetail({ body, uses }: Promotion) {
  const { open_type, time_setting, terminal, partner, valid_time } = body;
  const promotion_slot = body.promotion_slot as GroupTier[];
  // Builds three keys from one prefix: "fail" gives failNumber, failAmount and failDiscountAmount.
  // An empty list sums to 0.
  const figures = (name: string, some: Promotion['uses']) => ({
    [`${name}Number`]: some.length,
    [`${name}Amount`]: yuan(some.reduce((sum, { paid }) => sum + paid, 0)),
    [`${name}DiscountAmount`]: yuan(some.reduce((sum, { off }) => sum + off, 0)),
  });
  // A use without a group mark succeeded, so success is asked for with undefined.
  const ended = (as: Promotion['uses'][number]['group']) =>
    uses.filter(({ group }) => group === as);
  // Covers every use, failed and refunded ones too. Uses of 2380, 4160, 1990 and 2650 cents sum to
  // 11180 and average 2795; two successes among the four make a rate of 50%. Without uses the rate
  // divides by 1 and the averages are 0, which avoids NaN.
  const paid = uses.reduce((sum, use) => sum + use.paid, 0);
  return {
    open_type,
    time_setting,
    terminal,
    partner,
    valid_time,
    promotion_slot,
    promotion_txt: [
      { title: '活动类型：', value: '拼团活动' },
      { title: '成团时限：', value: `${valid_time}小时` },
      {
        title: '拼团优惠：',
        value: promotion_slot.map((tier) => `${tier.number}人团 ${tier.discount}%`).join('，'),
      },
    ],
    promotion_statistics: {
      ...figures('total', uses),
      ...figures('processing', ended('processing')),
      ...figures('success', ended(undefined)),
      ...figures('fail', ended('fail')),
      ...figures('refund', ended('refund')),
      successRate: `${Math.round((ended(undefined).length / (uses.length || 1)) * 100)}%`,
      avgGroupPeople: uses.length > 0 ? promotion_slot[0]?.number : 0,
      avgOrderAmount: uses.length > 0 ? yuan(paid / uses.length) : '0',
    },
  };
}
