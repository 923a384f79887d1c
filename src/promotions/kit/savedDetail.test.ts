import { mergeShopActivityDetailPayload } from './mergeShopActivityDetailPayload';
import {
  augmentShopActivityDetailWithListItem,
  flatSavedPromotion,
  isShopActivityDetailEnded,
  parseGroupSlotsFromDetail,
  weekdayChipLabelsFromWeeksCsv,
} from './savedDetail';

const goods = (id: number, thumbnail?: string) => ({ goods_id: id, thumbnail });

test.each([
  ['three levels down', { data: { data: { data: { name: '甲' } } } }, { name: '甲' }],
  ['a blank text gives way', { name: ' ', promotion_info: { name: '甲' } }, { name: '甲' }],
  ['a dash and a zero stay', { a: '-', b: 0, info: { a: 1, b: 2 } }, { a: '-', b: 0 }],
  ['no record takes the place of a text', { a: '', info: { a: { b: 1 } } }, { a: '' }],
  ['a record fills a gap', { info: { a: { b: 1 } } }, { a: { b: 1 } }],
  [
    'more coupons',
    { coupon_num: 800, promotion_info: { coupon_num: '1,200张' } },
    { coupon_num: '1,200张' },
  ],
  ['fewer coupons', { coupon_num: '900', info: { coupon_num: 800 } }, { coupon_num: '900' }],
  [
    'the longer list of coupons',
    { coupon: [1], info: { couponList: [1, 2] } },
    { coupon: [1, 2], coupon_list: [1, 2] },
  ],
  [
    'figures that are 0 on top only',
    { join_times: '0', info: { join_times: '15' } },
    { join_times: '15' },
  ],
  [
    'figures that are 0 everywhere',
    { join_times: '0', info: { join_times: '-' } },
    { join_times: '0' },
  ],
])('fields side by side: %s', (_, payload, fields) => {
  expect(mergeShopActivityDetailPayload(payload)).toMatchObject(fields);
});

test('of two lists of goods the one with more pictures counts, and takes what it lacks', () => {
  const { goods_list, goodsList } = mergeShopActivityDetailPayload({
    goods_list: [goods(1, '/1.png'), goods(2), goods(3)],
    data: { goods_list: [goods(1), goods(2, '/2.png'), goods(3, '/3.png')] },
  });
  expect(goods_list).toEqual([goods(1, '/1.png'), goods(2, '/2.png'), goods(3, '/3.png')]);
  expect(goodsList).toBe(goods_list);
});

test('a draft is found where its goods are', () => {
  const saved = {
    name: '旧',
    info: { name: '新' },
    data: { data: { goods_list: [goods(1)], type: 1 } },
  };
  expect(flatSavedPromotion(saved)).toMatchObject({ name: '新', type: 1, goods_list: [goods(1)] });
});

test('a row of the list fills in what a detail does not say', () => {
  const row = { promotion_id: '88', promotion_name: '午市', begin_time: '', status: '8' };
  expect(
    augmentShopActivityDetailWithListItem({ name: '晚市', promotion_name: ' ', status: [] }, row),
  ).toEqual({ promotion_id: '88', id: '88', promotion_name: '午市', name: '晚市', status: '8' });
});

test.each([
  [{ info: { status: 9 } }, true],
  [{ show_status: '进行中', status: '9' }, true],
  [{ status: '已结束' }, true],
  [{ show_status: '进行中', status: 8 }, false],
])('%j has ended: %s', (detail, isEnded) => {
  expect(isShopActivityDetailEnded(detail)).toBe(isEnded);
});

test('a group-buy has at most ten sizes of group, and at least one', () => {
  const promotion_slot = Array.from({ length: 12 }, () => ({ group_num: 3, discount: 90 }));
  expect(parseGroupSlotsFromDetail({ promotion_slot })).toHaveLength(10);
  expect(parseGroupSlotsFromDetail({ promotion_slot })[0]).toEqual({ number: '3', discount: '90' });
  for (const detail of [{}, { promotion_slot: [] }]) {
    expect(parseGroupSlotsFromDetail(detail)).toEqual([{ number: '2', discount: '80' }]);
  }
});

test('the week begins on Monday, and Sunday is 0 or 7', () => {
  expect(weekdayChipLabelsFromWeeksCsv('0,3,1')).toEqual(['周一', '周三', '周日']);
  expect(weekdayChipLabelsFromWeeksCsv('7,8')).toEqual(['周日']);
});
