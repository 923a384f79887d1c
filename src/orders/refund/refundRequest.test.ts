import { normalizeOrderListItemFromApi } from '../../api/orders/orders';
import { refundRequestOf } from './refundRequest';

test.each([
  [
    'goods without a number count once in the text',
    { refundGoodsList: [{ title: '米饭' }, { title: '可乐', number: 2 }] },
    { refundGoodsDetail: '米饭*1, 可乐*2' },
  ],
  [
    'without goods the text of the service stands',
    { refundGoodsList: null, refundGoodsDetail: '米饭一份' },
    { refundGoodsDetail: '米饭一份', refundGoodsList: [] },
  ],
  ['an amount of 0 is an amount', { refundAmount: 0, realAmount: 8 }, { refundAmount: '0' }],
  ['what was paid stands in for a missing amount', { realAmount: 8 }, { refundAmount: '8' }],
  ['no amount at all is 0', {}, { refundAmount: '0' }],
  [
    'a time is read however it is counted',
    { refundCreateTime: new Date(2027, 0, 4, 11, 38, 5).getTime() },
    { createTime: '2027-01-04 11:38:05' },
  ],
])('%s', (_, row, expected) => {
  expect(refundRequestOf(normalizeOrderListItemFromApi(row))).toMatchObject(expected);
});
