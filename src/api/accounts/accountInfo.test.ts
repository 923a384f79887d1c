import { normalizeAccountInfoFromApi, shownOfShop } from './accountInfo';

test('an account is found under its wrappings', () => {
  expect(normalizeAccountInfoFromApi({ data: { data: { id: 5 } } }).shop_id).toBe('5');
  expect(normalizeAccountInfoFromApi({ code: 0, data: { shopId: 6 } }).shop_id).toBe('6');
  expect(normalizeAccountInfoFromApi({ id: 7, data: { id: 8 } }).shop_id).toBe('7');
  expect(normalizeAccountInfoFromApi(null).shop_id).toBeUndefined();
});

test('what the account does not say is taken from its shop', () => {
  const account = normalizeAccountInfoFromApi({
    shop_id: ' ',
    shop_name: '',
    is_open: 'open',
    isOpen: '1',
    delivery_area: [],
    weeks_no: [{ weeks: ' ' }],
    time_str: ' ',
    shopDetail: {
      id: 9,
      shop_name: '老陈家',
      mp: '13800138000',
      delivery_area: [{ range: 500, deliveryFee: '2.00' }],
      weeksNo: [{ weekstr: '周一', open_setting: [{ beginTime: ' 08:00 ' }] }],
      timeStr: ' ',
    },
  });
  expect(account).toMatchObject({
    shop_id: '9',
    shop_name: '',
    is_open: 1,
    mp: '13800138000',
    delivery_area: [],
    weeks_no: [{ weekstr: '周一', open_setting: [{ begin_time: '08:00', pre_order: '0' }] }],
    shop_detail: { time_str: '', deliveryArea: [{ range: '500', delivery_fee: '2.00' }] },
  });
  expect(account.timeStr).toBeUndefined();
});

test('a shop whose account is nameless shows the name that stands in its detail', () => {
  const shop = normalizeAccountInfoFromApi({
    shop_name: ' ',
    shop_detail: { shop_name: '川味小馆' },
  });
  expect(shownOfShop(shop, 'shop_name')).toBe('川味小馆');
});
