import { render, screen } from '@testing-library/react-native';
import { TimeDetailExtra } from './TimeDetailExtra';

const goods = (...discounts: unknown[]) =>
  discounts.map((discount) => ({ goods_name: '米粉', discount, stock: 5 }));

test.each<[string, Record<string, unknown>, string[]]>([
  ['discounts', { type: 2, goods_list: goods(85, '88.8') }, ['85%(8.50折)', '88.8%(8.88折)']],
  ['discounts by the row alone', { promotion_type: '2', goods_list: goods(85) }, ['85%(8.50折)']],
  ['prices', { type: '1', goods_list: goods(12.5, '1,299') }, ['¥ 12.50', '¥ 1299.00']],
  ['what is unlimited', { goods_list: [{ left_stock: 9999 }] }, ['不限量']],
  ['every day', { open_type: 1 }, ['活动期间任意时间']],
  [
    'some days',
    {
      openType: '2',
      time_setting: {
        weeks: '0,1',
        times: [{ begin_time: '09:00', end_time: '10:00' }, { beginTime: '14:00' }],
      },
    },
    ['周一', '周日', '09:00 - 10:00', '14:00 - ?'],
  ],
  ['days that come as text', { open_type: 2, time_setting: '{"weeks":"6"}' }, ['周六']],
])('it tells %s', (_, detail, texts) => {
  render(<TimeDetailExtra detail={detail} />);
  for (const text of texts) expect(screen.getByText(text)).toBeVisible();
});

test('what counts on no day is not shown', () => {
  render(<TimeDetailExtra detail={{ open_type: 2, goods_list: goods(9) }} hidesGoods />);
  expect(screen.toJSON()).toBeNull();
});
