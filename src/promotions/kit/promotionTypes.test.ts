import { shopActivityPromotionTypeLabelForList, shopActivityStatusOf } from './promotionTypes';

test.each([
  [12, '拼团活动'],
  [' 2 ', '限时促销（折扣）'],
  [3, '其他类型暂时未知'],
  [undefined, '其他类型暂时未知'],
])('the kind %j', (code, label) => {
  expect(shopActivityPromotionTypeLabelForList(code)).toBe(label);
});

test.each([
  [{ status: 8, show_status: '已结束' }, undefined, '8'],
  [{ status: 3, info: { status: '9' }, show_status: '进行中' }, undefined, '9'],
  [{ status: 3, show_status: '进行中' }, { status: '7' }, '8'],
  [{}, { show_status: '已结束' }, '9'],
  [undefined, { status: '1' }, undefined],
])('where %j with the row %j stands', (detail, row, status) => {
  expect(shopActivityStatusOf(detail, row)).toBe(status);
});
