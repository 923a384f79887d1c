/*
 * Creates 满减 promotions and sums up what they cost the shop. A create call must pass the
 * one-at-a-time rule, the tier check and the operator check, in that order, before storePromotion
 * checks the times and keeps it under type '4'.
 */
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { yuan } from '../core/yuan';
import type { Promotion } from './promotion';
import { storePromotion } from './promotionBook';
import { unendedReduce } from './shopPromotions';

const { post } = service('promotion_base');

/** 满减: so much off from so much on. */
export interface ReduceTier {
  meet_price: number;
  cut_price: number;
}

export const reduceOperations = [
  post('/pub/shop/createReduce', (call) => {
    if (unendedReduce(call)) throw new Refusal('已有未结束的满减活动，请结束后再创建');
    const tiers = call.data.reduce_info as ReduceTier[];
    // The condition is written as a negated "is valid", so a missing or non-numeric price compares
    // false and is refused. 30 with 3 off passes, 10 with 10 off passes, 5 with 8 off does not.
    if (
      !tiers?.length ||
      tiers.some(({ meet_price, cut_price }) => !(cut_price > 0 && meet_price >= cut_price))
    ) {
      throw new Refusal('满减梯度有误');
    }
    // Only the shop itself may be named as the operator.
    if (call.field('operator') !== call.field('shop_id')) throw new Refusal('操作人有误');
    return storePromotion(call, '4');
  }),
];

/** What the detail of a 满减 tells beside its row. */
export function reduceDetail({ body, uses }: Promotion) {
  // The cost is the sum of what the uses took off, in cents: 300 and 800 make 1100.
  const { open_type, time_setting, reduce_info } = body;
  return {
    open_type,
    time_setting,
    reduce_info,
    join_times: uses.length,
    join_order_times: uses.length,
    merchants_cost: yuan(uses.reduce((sum, { off }) => sum + off, 0)),
  };
}
