import type { ShopCall } from '../core/call';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { pictureOf } from '../goods/catalogue';
import { type Dish, isOnSale, type Menu, menuOf, type Size } from '../goods/menu';
import { type Promotion, stateOf } from './promotion';
import { momentOf, promotionOf, promotionsOf, storePromotion } from './promotionBook';

const { post } = service('promotion_base');

/** A dish in a promotion, with its special price or its discount in percent. */
export interface PromotedGoods {
  /** The code of a specification, or that of a dish. */
  goods_id: string;
  goods_name: string;
  stock: string | number;
  selling_price: string | number;
  discount: number;
}

export const timeLimitedOperations = [
  post('/pub/shop/createPromotion', (call) => publish(call)),

  post('/pub/shop/updatePromotion', (call) => publish(call, promotionOf(call))),
];

/** Names the dishes that cannot take part, and then keeps nothing. */
function publish(call: ShopCall, old?: Promotion) {
  const type = call.field('type');
  if (type !== '1' && type !== '2') throw new Refusal('活动类型有误');
  if (!call.field('promotion_name').trim()) throw new Refusal('请填写活动名称');
  const goods = call.data.goods_list as PromotedGoods[];
  if (!goods?.length || !goods.every(({ discount }) => discount > 0)) {
    throw new Refusal('促销商品有误');
  }

  const menu = menuOf(call);
  const sizeOf = ({ goods_id }: PromotedGoods) => promotedDish(menu, goods_id)?.size;
  const isSoldOut = (row: PromotedGoods) => {
    const size = sizeOf(row);
    return !size || !isOnSale(size);
  };
  const taken = overlapping(call, old).map(sizeOf);
  const isTaken = (row: PromotedGoods) => taken.includes(sizeOf(row));
  const nameOf = ({ goods_id, goods_name }: PromotedGoods) => ({ goods_id, goods_name });

  const soldOutGoodsList = goods.filter(isSoldOut).map(nameOf);
  const repeatGoodsList = goods.filter((row) => !isSoldOut(row) && isTaken(row)).map(nameOf);
  if (soldOutGoodsList.length + repeatGoodsList.length > 0) {
    return { repeatGoodsList, soldOutGoodsList };
  }
  return { promotionId: storePromotion(call, type).promotion_id };
}

/** What is promoted elsewhere in the time that the call asks for. */
function overlapping(call: ShopCall, old?: Promotion): PromotedGoods[] {
  const [begin, end] = [momentOf(call.field('begin_time')), momentOf(call.field('end_time'))];
  return promotionsOf(call)
    .filter((each) => each !== old && !each.isDraft && stateOf(each, call.now) !== '9')
    .filter(({ beginsAt, endsAt }) => beginsAt < end && begin < endsAt)
    .flatMap(({ body }) => (body.goods_list ?? []) as PromotedGoods[]);
}

/** The size that a code names, with its dish; of a dish the first. */
function promotedDish(menu: Menu, code: string): { dish: Dish; size?: Size } | undefined {
  for (const dish of menu.dishes) {
    const size = dish.sizes.find((each) => String(each.code) === String(code));
    if (size || String(dish.code) === String(code)) return { dish, size: size ?? dish.sizes[0] };
  }
  return undefined;
}

/** The dishes of a promotion as they come back when it is changed or copied. */
export function savedGoods(call: ShopCall, goods: readonly PromotedGoods[]) {
  return goods.map((row) => {
    const { dish, size } = promotedDish(menuOf(call), row.goods_id) ?? {};
    return {
      ...row,
      goods_id: dish?.code ?? row.goods_id,
      sku_code: row.goods_id,
      specification: size?.name,
      thumbnail: dish && pictureOf(dish, call.origin),
    };
  });
}

const UNLIMITED = 9999;

/** What the detail of a time-limited promotion tells beside its row. */
export function timeLimitedDetail({ type, body, uses }: Promotion) {
  const { open_type, time_setting } = body;
  const goods = body.goods_list as PromotedGoods[];
  return {
    type,
    open_type,
    time_setting,
    goods_list: goods.map(({ goods_id, goods_name, stock, discount }) => {
      const sold = uses
        .filter(({ code }) => code === String(goods_id))
        .reduce((sum, { quantity = 0 }) => sum + quantity, 0);
      return {
        goods_id,
        goods_name,
        discount,
        total_sales: sold,
        left_stock: Number(stock) >= UNLIMITED ? stock : Math.max(0, Number(stock) - sold),
      };
    }),
  };
}
