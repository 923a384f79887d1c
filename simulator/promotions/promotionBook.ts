import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { menuOf } from '../goods/menu';
import { lacksTimes, type Promotion, type PromotionType, stateOf } from './promotion';
import { seededPromotions } from './seededPromotions';

/** The promotions of a shop and their drafts, the newest first. */
export const promotionsOf = perShop((shop, world) =>
  seededPromotions(shop, menuOf({ shop, world }), world.now()),
);

export function promotionOf(call: ShopCall): Promotion {
  const found = promotionsOf(call).find(({ id }) => String(id) === call.field('promotion_id'));
  if (!found) throw new Refusal('活动不存在');
  return found;
}

/**
 * Keeps what a call sends as a promotion or a draft: in place of the one that it names, else as a
 * new one. Only drafts and what has not started can be replaced.
 */
export function storePromotion(
  call: ShopCall,
  type: PromotionType,
  { isDraft = false } = {},
): { promotion_id: number } {
  const { data, field, now } = call;
  const [beginsAt, endsAt] = [momentOf(field('begin_time')), momentOf(field('end_time'))];
  if (!isDraft && endsAt <= beginsAt) throw new Refusal('活动结束时间必须晚于开始时间');
  if (!isDraft && endsAt <= now) throw new Refusal('活动结束时间必须晚于当前时间');

  if (!isDraft && lacksTimes(data)) throw new Refusal('请完善活动的生效周期和时段');

  const old = field('promotion_id') ? promotionOf(call) : undefined;
  if (old && !old.isDraft && (isDraft || stateOf(old, now) !== '7')) {
    throw new Refusal('活动已开始或已结束，不能修改');
  }
  const promotions = promotionsOf(call);
  const promotion: Promotion = {
    id: old?.id ?? Math.max(FIRST_ID, ...promotions.map(({ id }) => id)) + 1,
    type,
    name: field('promotion_name'),
    beginsAt,
    endsAt,
    createdAt: now,
    isDraft,
    isAbandoned: false,
    body: data,
    uses: [],
  };
  promotions.splice(0, promotions.length, promotion, ...promotions.filter((each) => each !== old));
  return { promotion_id: promotion.id };
}

const FIRST_ID = 88_000;

export function momentOf(text: string): Date {
  const moment = new Date(text.replace(' ', 'T'));
  if (!/^\d{4}-\d\d-\d\d \d\d:\d\d(:\d\d)?$/.test(text) || Number.isNaN(moment.getTime())) {
    throw new Refusal('活动时间格式有误');
  }
  return moment;
}
