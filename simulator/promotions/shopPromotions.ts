/*
 * Lists a shop's promotions and drafts, ends promotions early and stores drafts, whatever their
 * kind. The state is never stored: stateOf derives it from the times and the abandoned flag on
 * each call, so lists change as the clock moves on. promotionRow gives the common shape that the
 * lists and the detail calls share, and unendedReduce guards the creation of a 满减.
 */
import type { ShopCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { stamp } from '../core/stamp';
import { type Promotion, STATE_TEXTS, stateOf } from './promotion';
import { promotionOf, promotionsOf, storePromotion } from './promotionBook';

const { get, post } = service('promotion_base');

/** What all kinds of a shop's promotions have in common. */
export const shopPromotionOperations = [
  get('/pub/shop/promotionConfig', () => CONFIG),

  post('/pub/shop/existPromotion', (call) =>
    call.field('promotion_type') === '4' ? !unendedReduce(call) : true,
  ),

  get('/pub/shop/shopPromotionList', (call) => {
    // The status asked for is '7', '8' or '9'; any other value finds nothing. Drafts need their
    // own test, since stateOf would give them a state from their times.
    const found = promotionsOf(call).filter(
      (promotion) => !promotion.isDraft && stateOf(promotion, call.now) === call.field('status'),
    );
    // Only the rows of the page are returned here, while the draft list returns the whole page
    // object.
    return pageOf(found, call, (promotion) => promotionRow(promotion, call.now)).list;
  }),

  post('/pub/shop/abandonReduce', (call) => {
    const promotion = promotionOf(call);
    // What has not started can be ended too; only drafts and what is already over are refused.
    if (promotion.isDraft || stateOf(promotion, call.now) === '9') {
      throw new Refusal('活动已结束，无需废除');
    }
    // Changes the stored promotion, and stateOf answers '9' from then on, whatever its end time.
    // The end time itself stays as it was.
    promotion.isAbandoned = true;
  }),

  get('/pub/shop/promotionDraftList', (call) => {
    // Group-buy drafts have a list of their own; any other value asks for special prices and
    // discounts together.
    const types = call.field('promotion_type') === '12' ? ['12'] : ['1', '2'];
    const drafts = promotionsOf(call).filter(
      ({ isDraft, type }) => isDraft && types.includes(type),
    );
    return pageOf(drafts, call, (draft) => promotionRow(draft, call.now));
  }),

  post('/pub/shop/createPromotionDraft', (call) => {
    const type = call.field('type');
    // Refuses drafts of '4' and '6', and narrows the text to a type that storePromotion accepts.
    if (type !== '12' && type !== '1' && type !== '2') throw new Refusal('活动类型有误');
    // The draft flag skips the checks on order of times, past end and missing hours, but the times
    // must still be well formed.
    return storePromotion(call, type, { isDraft: true });
  }),
];

/** A shop has one 满减 at a time. */
export function unendedReduce(call: ShopCall): Promotion | undefined {
  // One that has yet to start counts as well, so it blocks a second 满减 just as a running one does.
  // There is no draft test, as createPromotionDraft refuses this type.
  return promotionsOf(call).find(
    (promotion) => promotion.type === '4' && stateOf(promotion, call.now) !== '9',
  );
}

export function promotionRow(promotion: Promotion, now: Date) {
  const { id, type, name, beginsAt, endsAt, createdAt, isDraft } = promotion;
  // A draft gets a state here as well, but the row leaves it out and shows only the draft text.
  const status = stateOf(promotion, now);
  return {
    promotion_id: id,
    promotion_name: name,
    promotion_type: type,
    promotion_begin_time: stamp(beginsAt),
    promotion_end_time: stamp(endsAt),
    created_at: stamp(createdAt),
    ...(isDraft ? { show_status: '草稿' } : { status, show_status: STATE_TEXTS[status] }),
  };
}

/**
 * Choices and help texts for the forms. Group-buy times are in hours and coupon times in days: 7
 * becomes the title "7日内有效" with the value 7.
 */
const CONFIG = {
  promotion_description: '活动费用由店铺承担，下单时自动为顾客减免。',
  promotion_rule: '同一商品在同一时间段只能参加一个活动。',
  valid_time_help: '开团后在所选时间内凑齐人数即成团，未成团的订单自动退款。',
  terminal_list: [
    { title: '全部', value: 0 },
    { title: 'APP', value: 1 },
  ],
  partner_list: [
    { title: '全部', value: 0 },
    { title: '平台新用户', value: 1 },
    { title: '平台老用户', value: 2 },
    { title: '店铺新用户', value: 3 },
  ],
  coupon_partner_list: [
    { title: '全部', value: 0 },
    { title: '平台新用户', value: 1 },
    { title: '平台老用户', value: 2 },
  ],
  is_actived_list: [
    { title: '否', value: 0 },
    { title: '是', value: 1 },
  ],
  valid_time: [
    { title: '24小时', value: 24 },
    { title: '48小时', value: 48 },
    { title: '72小时', value: 72 },
  ],
  coupon_valid_time: [1, 3, 7, 15, 30].map((days) => ({ title: `${days}日内有效`, value: days })),
};
