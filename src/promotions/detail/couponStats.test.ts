import { mergeShopActivityDetailPayload } from '../kit/mergeShopActivityDetailPayload';
import { couponStatRows, couponStatTotals } from './couponStats';

const table = (detail: Record<string, unknown>) => {
  const rows = couponStatRows(mergeShopActivityDetailPayload(detail));
  return [...rows, { label: '总计', ...couponStatTotals(rows) }].map(
    ({ label, stock, received, used, cost }) => [label, stock, received, used, cost].join(' '),
  );
};
const tier = { amount_condition: 20, amount: 5 };

test.each<[string, Record<string, unknown>, string[]]>([
  [
    'the figures of a single coupon may stand with the promotion',
    {
      coupon_list: [{ ...tier, left_num: 100, send_num: 12 }],
      coupon_stat: { use_num: 3, promotion_cost: 18.5 },
    },
    ['满20减5 100 12 3 18.5', '总计 100 12 3 18.5'],
  ],
  [
    'not those of several',
    {
      left_num: 10,
      coupon: JSON.stringify([
        { coupon_name: '新人券', surplusCount: '7张' },
        { amount_condition: 20, left_num: '1,000' },
      ]),
    },
    ['新人券 7张 - - -', '满20减- 1,000 - - -', '总计 1007 0 0 0'],
  ],
  [
    'costs add up without noise',
    {
      coupon_list: [
        { ...tier, cost: '1.1' },
        { ...tier, cost: '2.2' },
      ],
    },
    ['满20减5 - - - 1.1', '满20减5 - - - 2.2', '总计 0 0 0 3.3'],
  ],
  [
    'what is left counts before what there was, also when all are gone',
    { coupon: { ...tier, coupon_num: 100 }, coupon_num: 100, coupon_stat: { left_num: 0 } },
    ['满20减5 0 - - -', '总计 0 0 0 0'],
  ],
  [
    'what there was, where nobody says what is left',
    { coupon: tier, coupon_num: 50 },
    ['满20减5 50 - - -', '总计 50 0 0 0'],
  ],
  [
    'coupons in an unknown place',
    { data: { rows: [{ ...tier, used_num: 2 }, tier] } },
    ['满20减5 - - 2 -', '满20减5 - - - -', '总计 0 0 2 0'],
  ],
  [
    'no coupons, but a telling name',
    { name: '新客满30减8券', merchant_id: 7 },
    ['满30减8 - - - -', '总计 - - - -'],
  ],
  ['nothing at all', {}, ['暂无券档位数据 - - - -', '总计 - - - -']],
])('%s', (_, detail, rows) => {
  expect(table(detail)).toEqual(rows);
});
