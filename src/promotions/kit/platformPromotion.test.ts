import {
  formatPlatformPromoJianCell,
  formatPlatformPromoYuanCell,
  platformPromoDetailGoodsRowFromApi,
  platformPromotionNumericTypeLabel,
} from './platformPromotion';

test.each([
  [12, '¥ 12.00', '12件'],
  ['1,234.5', '¥ 1234.50', '1235件'],
  ['12元', '¥ 12.00', '12件'],
  ['￥3', '￥3', '￥3'],
  ['3 件', '¥ 3.00', '3 件'],
  ['面议', '面议', '面议'],
  [' - ', '-', '-'],
  [null, '-', '-'],
])('%j as an amount and as a count', (value, amount, count) => {
  expect(formatPlatformPromoYuanCell(value)).toBe(amount);
  expect(formatPlatformPromoJianCell(value)).toBe(count);
});

test('the stock of a dish is what may go in a day', () => {
  const row = { goods_name: ' ', name: '酸梅汤', costing: 3, stock: 50, remain_stock: '20' };
  expect(platformPromoDetailGoodsRowFromApi(row)).toEqual({
    name: '酸梅汤',
    specification: '',
    costYuan: '¥ 3.00',
    sellYuan: '-',
    dailyLimit: '50件',
    stock: '20件',
  });
  expect(platformPromoDetailGoodsRowFromApi([row]).name).toBe('-');
});

test('the kind of a promotion is a number', () => {
  expect([8, '8', 9].map(platformPromotionNumericTypeLabel)).toEqual(['优惠券包', '', '']);
});
