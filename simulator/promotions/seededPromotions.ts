/*
 * Builds the promotions that one particular shop starts with; any other shop starts with none.
 * Each row of a table gives a kind, a name and a span of days, which is joined to a body made from
 * the shop's menu and to past uses that fit the span. Drafts are added after them, then all get
 * ids by position and the list is turned round so that the highest id comes first.
 */
import type { Fields } from '../core/call';
import { dayFrom } from '../core/dayFrom';
import type { Shop } from '../core/shop';
import { stamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { type Menu, sizesOnSale } from '../goods/menu';
import type { Promotion, PromotionType } from './promotion';

/** Of every kind one that is over, one that runs and one that is to come, and many drafts. */
export function seededPromotions(shop: Shop, menu: Menu, now: Date): Promotion[] {
  if (shop.id !== BUSY_SHOP) return [];
  // One body for each kind, shared by all promotions of that kind: seeded copies only the top
  // level, so nested lists such as goods_list are the same objects and must not be changed in
  // place.
  const bodies = bodiesFor(menu);
  // The cycle is spread last, so weekend hours replace the defaults; a row without one adds
  // nothing.
  const promotions = PROMOTIONS.map(([type, name, begin, end, cycle]) =>
    seeded(type, name, [begin, end], { ...bodies[type], ...cycle }),
  );
  // The first 23 are group-buys; the other 23 alternate between '1' at odd and '2' at even
  // indexes. The names count from 1 to 23 in each half.
  const drafts = Array.from({ length: 46 }, (_, index) => {
    const type = index < 23 ? '12' : index % 2 ? '1' : '2';
    const name = `${type === '12' ? '社团拼团' : '晚市促销'} ${(index % 23) + 1}`;
    return { ...seeded(type, name, [2, 9], bodies[type]), isDraft: true };
  });
  // The 14 promotions take 88001 to 88014 and the 46 drafts 88015 to 88060. Turning the list round
  // keeps to the newest-first order of promotionsOf, and storePromotion goes on from the highest
  // id.
  return [...promotions, ...drafts]
    .map((promotion, index) => ({ ...promotion, id: 88_001 + index }))
    .reverse();

  // The id of 0 is replaced once the whole list is put together.
  function seeded(type: PromotionType, name: string, days: [number, number], body: Fields) {
    const [beginsAt, endsAt] = days.map((count) => dayFrom(now, count)) as [Date, Date];
    // Creation falls a day before the start, or yesterday for one still to come: a start at -20
    // gives -21, a start at 3 gives -1. Apart from group-buys, only promotions that are over have
    // uses, each with its own copy of the array.
    return {
      id: 0,
      type,
      name,
      beginsAt,
      endsAt,
      createdAt: dayFrom(now, Math.min(days[0], 0) - 1),
      isDraft: false,
      isAbandoned: false,
      body: {
        promotion_name: name,
        begin_time: stamp(beginsAt),
        end_time: stamp(endsAt),
        open_type: 1,
        time_setting: '',
        ...body,
      },
      uses: type === '12' ? groupsOf(days) : endsAt < now ? [...USES] : [],
    };
  }
}

const BUSY_SHOP = 1068231;

const USES: Promotion['uses'] = [
  { paid: 2380, off: 300 },
  { paid: 4160, off: 800 },
];

/** Some groups fill up, some wait for more, and some never do. */
function groupsOf([begin, end]: [number, number]): Promotion['uses'] {
  // A start after today means no groups yet, and an end after today means one still filling.
  // Otherwise the span is over: two groups succeeded, one failed and one was refunded.
  if (begin > 0) return [];
  if (end > 0) return [{ paid: 3120, off: 160, group: 'processing' }];
  return [
    ...USES,
    { paid: 1990, off: 100, group: 'fail' },
    { paid: 2650, off: 140, group: 'refund' },
  ];
}

/** Those that are to come on some days of the week only. */
const WEEKENDS = {
  open_type: 2,
  time_setting: { weeks: '6,0', times: [{ begin_time: '10:30', end_time: '13:30' }] },
};

/** From which day to which, counted from today. */
const PROMOTIONS: [
  type: PromotionType,
  name: string,
  begin: number,
  end: number,
  cycle?: Fields,
][] = [
  ['4', '开学季满减', -20, -6],
  ['6', '开学领券', -20, -6],
  ['12', '室友拼团', -20, -6],
  ['1', '上周特价', -9, -2],
  ['2', '上周八折', -9, -2],
  ['4', '午市满减', -1, 12],
  ['6', '进店领券', -1, 12],
  ['12', '同学拼团', -1, 12],
  ['1', '招牌特价', -1, 12],
  ['2', '小吃折扣', -1, 12],
  ['6', '周末领券', 3, 9],
  ['12', '周末拼团', 3, 9, WEEKENDS],
  ['1', '下周特价', 13, 20, WEEKENDS],
  ['2', '下周九折', 13, 20],
];

function bodiesFor(menu: Menu): Record<PromotionType, Fields> {
  // One entry for each size on sale, in menu order.
  const goods = menu.dishes.flatMap((dish) => sizesOnSale(dish).map((size) => ({ dish, size })));
  const limits = { num_per_order: 2, order_num_per_day: 1, order_num_total: 9999 };
  // Takes two entries from a given position; a short menu gives fewer or none. Kind 1 starts at 0
  // and kind 2 at 3, so they never share an entry.
  const lines = (from: number, discount: (price: number) => number) =>
    goods.slice(from, from + 2).map(({ dish, size }) => ({
      goods_id: String(size.code),
      goods_name: dish.name,
      stock: '50',
      num_per_order: 9999,
      selling_price: yuan(size.price),
      discount: discount(size.price),
    }));
  // Zero stands for everyone in the terminal and partner lists of the promotion config.
  const audience = { terminal: 0, partner: 0 };
  // The discount of a line means different things: for kind 1 it is the new price in yuan, so 1250
  // cents become 1000 / 100 = 10, while for kind 2 it is the fixed number 85.
  return {
    4: {
      reduce_info: [
        { meet_price: 30, cut_price: 3, modelCutId: 0 },
        { meet_price: 50, cut_price: 8, modelCutId: 1 },
      ],
    },
    6: {
      coupon_list: [
        {
          amount_condition: '25',
          amount: '3',
          coupon_num: 200,
          ttl: '7',
          for_user: '0',
          reduce: '1',
        },
        {
          amount_condition: '40',
          amount: '6',
          coupon_num: 100,
          ttl: '3',
          for_user: '1',
          reduce: '0',
        },
      ],
    },
    12: {
      ...audience,
      type: 12,
      valid_time: '24',
      promotion_slot: [
        { number: '2', discount: '95' },
        { number: '4', discount: '88' },
      ],
    },
    1: {
      ...audience,
      ...limits,
      type: 1,
      is_actived: 1,
      goods_list: lines(0, (price) => Math.round(price * 0.8) / 100),
    },
    2: { ...audience, ...limits, type: 2, is_actived: 0, goods_list: lines(3, () => 85) },
  };
}
