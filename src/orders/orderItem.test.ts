import { orderOf } from '../../test/orderOf';

test.each([
  [
    'the end of the id stands in for a missing pick-up number',
    { order_id: '2701010001' },
    { tag: ' #01010001 外送' },
  ],
  ['a short id goes in whole', { order_id: '12345', is_pick_up: '1' }, { tag: ' #12345 自提' }],
  ['0 is no amount, "0.00" is one', { real_pay: 0, amount: '18.00' }, { total: '18.00' }],
  ['a paid "0.00" stays', { real_pay: '0.00', amount: '18.00' }, { total: '0.00' }],
  ['a blank delivery time is now', { deliveryed_time: ' ' }, { arrival: '即时送达' }],
  ['dine-in keeps its "0"', { deliveryed_time: '0', is_pick_up: 3 }, { arrival: '0' }],
  ['no delivery time is none', {}, { arrival: undefined }],
  [
    'what was asked back stays apart from what was given back',
    { amount: '36.10', refundAmount: '33.10', realrefundAmount: '17.30' },
    { refundApplyAmount: '33.10', refundRealAmount: '17.30' },
  ],
  [
    'the price of an order is not what was asked back',
    { amount: '36.10', realrefundAmount: '17.30' },
    { refundApplyAmount: undefined },
  ],
  [
    'a list of refunds has other names for who asks what back, and when',
    {
      userTel: '13900000001',
      refundCreateTime: new Date(2027, 0, 4, 11, 38, 5).getTime() / 1000,
      refundGoodsList: [{ title: '米饭', number: 2 }],
    },
    {
      phone: '13900000001',
      refundCreateTime: '2027-01-04 11:38:05',
      refundApplyGoods: '米饭*2',
    },
  ],
])('%s', (_, row, expected) => {
  expect(orderOf(row)).toMatchObject(expected);
});

test.each([
  [{ status: 1001, statusDescription: '已支付' }, '备餐中'],
  [{ status: '1001x', statusStr: '顾客催单' }, '顾客催单'],
  [{ statusStr: '待付款' }, '待付款'],
  [{ status: 4711 }, '4711'],
  [{ status: '2001', is_pick_up: 3 }, '待领取'],
  [{ status: 1000, is_pick_up: 3 }, '1000'],
  [{ status: 1001, is_pick_up: 3, statusStr: '制作中', statusDescription: '待制作' }, '制作中'],
])('a row %j reads %s', (row, status) => {
  expect(orderOf(row).status).toBe(status);
});
