import { layPromotion, type PromotionBody } from './layPromotion';

const dish = (goods_id: string, discount: number) => ({ goods_id, discount });
const weekly = (weeks: string) => ({ open_type: 2, time_setting: { weeks, times: [] } });
const EVERY_DAY = { open_type: 1, time_setting: '' } as const;

const OPENED = {
  promotion_name: '午市',
  type: 1,
  ...weekly('1'),
  goods_list: [dish('71', 12), dish('72', 15)],
};
const percent = { type: 2, goods_list: [dish('71', 80), dish('72', 15)] };

test.each<[string, Partial<PromotionBody>, Partial<PromotionBody>, Partial<PromotionBody>]>([
  [
    'each phone adds and takes out dishes',
    { goods_list: [dish('71', 12), dish('72', 15), dish('73', 9)] },
    { goods_list: [dish('71', 11)] },
    { goods_list: [dish('71', 11), dish('73', 9)] },
  ],
  ['yuan became percent there', percent, { promotion_name: '晚市' }, percent],
  [
    'yuan became percent here, and a dish came there',
    { goods_list: [...OPENED.goods_list, dish('73', 9)] },
    percent,
    percent,
  ],
  [
    'yuan became percent there, and a price changed here',
    percent,
    { goods_list: [dish('71', 11)] },
    { type: 1, goods_list: [dish('71', 11)] },
  ],
  ['every day there, other days here', EVERY_DAY, weekly('1,2'), weekly('1,2')],
  ['other days there', weekly('1,2'), {}, weekly('1,2')],
])('what two phones changed fits together: %s', (_, there, here, expected) => {
  const laid = layPromotion<PromotionBody>({ ...OPENED, ...there }, OPENED, { ...OPENED, ...here });
  expect(laid).toMatchObject(expected);
});
