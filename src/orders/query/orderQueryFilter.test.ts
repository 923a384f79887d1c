import {
  ALL_OF_TODAY,
  getPickerOptions,
  orderQueryRequest,
  typedOrderNo,
  typedPhone,
  withStatus,
} from './orderQueryFilter';

const filter = { ...ALL_OF_TODAY, orderDate: '2027-01-04' };
const ANY = { status: 0, is_pick_up: 0 };

test.each([
  ['everything of a day', {}, { ...ANY, order_date: '20270104' }],
  [
    'self-pickup',
    { type: '自提订单' as const },
    { status: 0, is_pick_up: 2, order_date: '20270104' },
  ],
  [
    'a phone, on any day',
    { phone: typedPhone('139 0000-4127 转 8') },
    { ...ANY, tel: '13900004127' },
  ],
  ['a pasted phone', { phone: typedPhone('+86 177 0000 2743') }, { ...ANY, tel: '17700002743' }],
  [
    'an order number, on any day',
    { orderNo: typedOrderNo('No. １１０') },
    { ...ANY, order_id: '110' },
  ],
])('asks for %s', (_, change, request) => {
  expect(orderQueryRequest({ ...filter, ...change })).toEqual(request);
});

test('offers the usual statuses until the service has told its own', () => {
  const [all, toMake] = getPickerOptions('status', []);
  if (!all || !toMake) throw new Error('two options expected');
  expect(withStatus(toMake)).toEqual({ status: 1001, statusDesc: '待出餐' });
  expect(withStatus(all)).toEqual({ status: 0, statusDesc: '全部' });
  expect(getPickerOptions('status', [{ status: 9000, statusDescription: undefined }])).toEqual([
    all,
    { label: '9000', value: '9000' },
  ]);
});
