/*
 * Answers the two detail calls for a shop's promotions. Both find the promotion by its id, pick a
 * detail function by its type and join the result to the common row, but each returns a different
 * shape. A type that the called table lacks yields an empty object, not a refusal.
 */
import type { Fields } from '../core/call';
import { service } from '../core/service';
import { couponDetail } from './coupon';
import { groupBuyDetail } from './groupBuy';
import type { Promotion, PromotionType } from './promotion';
import { promotionOf } from './promotionBook';
import { reduceDetail } from './reduce';
import { promotionRow } from './shopPromotions';
import { timeLimitedDetail } from './timeLimited';

const { get } = service('promotion_base');

/**
 * Partial makes a lookup possibly undefined, so each handler has to check before calling.
 */
type Details = Partial<Record<PromotionType, (promotion: Promotion, now: Date) => Fields>>;

/** Each of the two calls knows some kinds, and nothing of the others. */
const KEPT_HERE: Details = { 4: reduceDetail, 12: groupBuyDetail };
/**
 * Special prices and discounts share one detail function.
 */
const KEPT_THERE: Details = { 6: couponDetail, 1: timeLimitedDetail, 2: timeLimitedDetail };

export const promotionDetailOperations = [
  get('/pub/shop/shopPromotionDetail', (call) => {
    const promotion = promotionOf(call);
    const detail = KEPT_HERE[promotion.type];
    // The detail is spread last, so a key that it shares with the row would win.
    return detail ? { ...promotionRow(promotion, call.now), ...detail(promotion, call.now) } : {};
  }),

  get('/pub/shop/activityInfo', (call) => {
    const promotion = promotionOf(call);
    const detail = KEPT_THERE[promotion.type];
    if (!detail) return {};
    // This call nests the row under info and repeats its two times at the top.
    const row = promotionRow(promotion, call.now);
    return {
      begin_time: row.promotion_begin_time,
      end_time: row.promotion_end_time,
      info: row,
      data: detail(promotion, call.now),
    };
  }),
];
