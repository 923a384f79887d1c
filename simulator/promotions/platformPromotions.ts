/*
 * Lets a shop list, inspect, join and leave promotions that the platform runs. Each shop has its
 * own list, built from a fixed table with dates relative to the world's clock. Joining and leaving
 * change the stored objects in place, so later list and detail calls see the new state. Rows and
 * goods are computed afresh for each call.
 */
import type { ShopCall } from '../core/call';
import { dayFrom } from '../core/dayFrom';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { stamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { type Menu, menuOf, sizesOnSale } from '../goods/menu';

const { post } = service('promotion_base');

/** The platform runs these. A shop joins them and leaves them again. */
export const platformPromotionOperations = [
  post('/pub/shop/promotionList', (call) => {
    // Only '2' asks for joined promotions; any other value lists those still open to join.
    const isJoined = call.field('type') === '2';
    return {
      list: platformPromotionsOf(call)
        .filter((promotion) => promotion.isJoined === isJoined)
        .map((promotion) => rowOf(promotion, call.now)),
    };
  }),

  post('/pub/shop/promotionDetail', (call) => {
    // The type in this call is the promotion's kind, whereas in the list call it tells joined from
    // not joined.
    const promotion = promotionOf(call);
    return {
      promotion_info: rowOf(promotion, call.now),
      goods_list: promotion.type === 8 ? [] : goodsOf(menuOf(call), promotion),
    };
  }),

  post('/pub/shop/join', (call) => {
    const promotion = promotionOf(call);
    if (promotion.isJoined) throw new Refusal('已参加该活动');
    // Sets both flags, so the row's can_cancel turns true and the shop can leave again.
    Object.assign(promotion, { isJoined: true, mayLeave: true });
  }),

  post('/pub/shop/cancel', (call) => {
    const promotion = promotionOf(call);
    // Refuses a promotion that was never joined as well as one that binds the shop.
    if (!promotion.isJoined || !promotion.mayLeave) throw new Refusal('该活动不可取消参加');
    // The order count is kept, so the row still shows past orders after leaving.
    promotion.isJoined = false;
  }),
];

interface PlatformPromotion {
  id: number;
  name: string;
  /**
   * Limits the kinds to those that have a text, so the lookup in rowOf cannot miss.
   */
  type: keyof typeof TYPE_TEXTS;
  intro: string;
  beginsAt: Date;
  endsAt: Date;
  isJoined: boolean;
  mayLeave: boolean;
  /** Orders that came because of it. */
  orders: number;
}

const TYPE_TEXTS = { 1: '特价促销', 2: '折扣促销', 7: '配送费减免', 8: '优惠券包' };

const platformPromotionsOf = perShop((_, world): PlatformPromotion[] => {
  // Counts days from the world's clock, so the table always holds some running and some coming
  // promotions when it is built.
  const day = (count: number) => dayFrom(world.now(), count);
  // The two numbers are the first and last day, counted from today; the flag tells whether the
  // shop has joined from the start.
  const promotions: [PlatformPromotion['type'], string, string, number, number, boolean][] = [
    [1, '超级午餐日', '每天 11:00 到 13:00，参加的商品在首页推荐', -2, 12, false],
    [2, '新学期八折周', '{"tags":["new"]}', 3, 10, false],
    [8, '五元好饭券包', '顾客购买券包后到店使用，平台与商家共同承担', -1, 29, false],
    [7, '免配送费周末', '周五到周日，配送费由平台承担', -3, 4, true],
    [1, '深夜食堂', '21:00 后的特价宵夜', -5, 2, true],
  ];
  // Ids follow the table order from 6600. Only joined rows start with orders: the fourth has 18 +
  // 3 = 21. Kind 7 cannot be left, and its one row starts out joined.
  return promotions.map(([type, name, intro, begin, end, isJoined], index) => ({
    id: 6600 + index,
    type,
    name,
    intro,
    beginsAt: day(begin),
    endsAt: day(end),
    isJoined,
    mayLeave: type !== 7,
    orders: isJoined ? 18 + index : 0,
  }));
});

/**
 * Both id and type must match, compared as text because call fields are text. The stored object
 * itself is returned, which join and cancel rely on.
 */
function promotionOf(call: ShopCall): PlatformPromotion {
  const found = platformPromotionsOf(call).find(
    ({ id, type }) =>
      String(id) === call.field('promotion_id') && String(type) === call.field('type'),
  );
  if (!found) throw new Refusal('活动不存在');
  return found;
}

function rowOf(promotion: PlatformPromotion, now: Date) {
  const { id, name, type, intro, beginsAt, endsAt, isJoined, mayLeave, orders } = promotion;
  // An end equal to now counts as over. The text tests this before hasBegun, since a promotion
  // that is over has begun too.
  const isOver = endsAt <= now;
  const hasBegun = beginsAt <= now;
  // The cost is 150 cents for each order, so 21 orders make 3150 cents. Only the coupon package of
  // kind 8 gets the extra fields at the end.
  return {
    id,
    promotion_name: name,
    type,
    type_text: TYPE_TEXTS[type],
    status: hasBegun ? '1' : '0',
    status_text: isOver ? '已结束' : hasBegun ? '进行中' : '未开始',
    intro,
    begin_time: stamp(beginsAt).slice(0, 16),
    end_time: stamp(endsAt).slice(0, 16),
    can_cancel: isJoined && mayLeave,
    shop_confirm_status: isJoined ? 2 : 1,
    join_times: orders,
    join_order_times: orders,
    merchants_cost: yuan(orders * 150),
    ...(type === 8 && {
      coupon_use_end_time: stamp(endsAt),
      coupon_package_total: '5.00',
      ratio_merchants: '1.50',
      share_rule: '可与店铺满减同享',
    }),
  };
}

/** The platform asks for some dishes of the shop, and pays a part of what they cost less. */
function goodsOf({ dishes }: Menu, { id }: PlatformPromotion) {
  // One entry for each size on sale, so a dish with two sizes can fill two rows.
  const goods = dishes.flatMap((dish) => sizesOnSale(dish).map((size) => ({ dish, size })));
  // The id shifts a window of three, so promotions ask for different goods: 6601 % 3 = 1 takes the
  // second to fourth entries. A short menu gives fewer rows or none. A size of 2000 cents is
  // listed at 1600, with a costing of 1500.
  return goods.slice(id % 3, (id % 3) + 3).map(({ dish, size }) => ({
    goods_name: dish.name,
    specification: size.name,
    costing: yuan(size.price * 0.75),
    selling_price: yuan(size.price * 0.8),
    stock: 50,
    remain_stock: 38,
  }));
}
