import { createWorld } from '../core/world';
import { menuOf } from '../goods/menu';
import { lineName } from '../orders/newOrder';
import type { Order } from '../orders/order';
import { applyDeals } from './deals';
import type { Promotion, PromotionType } from './promotion';

const noon = new Date(2027, 2, 8, 12);
const place = createWorld(() => noon).at();
const menu = menuOf(place);
const [dish] = menu.dishes;
const [size] = dish?.sizes ?? [];
if (!dish || !size) throw new Error('The seeded shop sells nothing.');

const running = (type: PromotionType, body: Promotion['body']): Promotion => ({
  id: 1,
  type,
  name: '活动',
  beginsAt: new Date(2027, 0, 1),
  endsAt: new Date(2028, 0, 1),
  createdAt: noon,
  isDraft: false,
  isAbandoned: false,
  body,
  uses: [],
});
const reduce = running('4', { reduce_info: [{ meet_price: 20, cut_price: 5 }] });
const special = (discount: number, type: PromotionType = '1') =>
  running(type, { goods_list: [{ goods_id: String(size.code), discount }] });
const onMondays = (weeks: string, begin_time: string) =>
  running('4', {
    ...reduce.body,
    open_type: 2,
    time_setting: { weeks, times: [{ begin_time, end_time: '24:00' }] },
  });

test.each([
  ['满减', [reduce], [1666, 2500]],
  ['a special price, which rules 满减 out', [reduce, special(10)], [1000, 2000]],
  ['a discount', [special(80, '2')], [1600, 2600]],
  ['满减 on its weekday', [onMondays('1,2', '11:00')], [1666, 2500]],
  ['满减 on another weekday', [onMondays('0', '11:00')], [2000, 3000]],
  ['满减 in the evening', [onMondays('1', '17:00')], [2000, 3000]],
])('an order has the price of %s', (_, promotions, prices) => {
  const line = { choices: [], extras: [] };
  const goods = [
    { ...line, name: lineName(dish, size), price: 2000, quantity: 1 },
    { ...line, name: '米饭', price: 500, quantity: 2 },
  ];
  applyDeals({ goods, paidAt: noon, shortNum: 1 } as unknown as Order, promotions, menu);
  const total = goods.reduce((sum, { price, quantity }) => sum + price * quantity, 0);
  expect([goods[0]?.price, total]).toEqual(prices);
});
