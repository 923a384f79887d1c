import { payloadOf } from '../net/answer';
import {
  given,
  numFromApi,
  overlayReader,
  parseGoodsSkuInt,
  rowsOf,
  strFromApi,
  strFromApiFirstNonEmpty,
  toOrderOcQueryTextMap,
} from './read';

test.each([
  [strFromApi(null, '', 'x'), ''],
  [strFromApi(undefined, 0), '0'],
  [strFromApi(false), 'false'],
  [strFromApiFirstNonEmpty(null, '  ', ' x '), 'x'],
  [strFromApiFirstNonEmpty('', undefined), undefined],
  [numFromApi('', 'abc', '12'), 12],
  [numFromApi('   '), 0],
  [numFromApi('1,000'), undefined],
  [numFromApi([5], true), 1],
  [parseGoodsSkuInt('12.9'), 12],
  [parseGoodsSkuInt(-3.7), -3],
  [parseGoodsSkuInt(' 7kg'), 7],
  [parseGoodsSkuInt('0x1A'), 0],
  [parseGoodsSkuInt('kg'), undefined],
])('a value of a service reads as %p', (value, expected) => {
  expect(value).toBe(expected);
});

test('a filter travels as texts, without what is absent', () => {
  const filter = { pageNo: 2, status: '0', order_id: undefined, tel: null, days: [1], all: true };
  expect(toOrderOcQueryTextMap(filter)).toEqual({
    pageNo: '2',
    status: '0',
    days: '[1]',
    all: 'true',
  });
});

test('rows are found wherever a service puts them, and an answer without data has none', () => {
  const row = { id: 1 };
  expect(rowsOf([row])).toEqual([row]);
  expect(rowsOf({ list: [row], total: 1 })).toEqual([row]);
  expect(rowsOf({ data: [row] })).toEqual([row]);
  expect(rowsOf(row)).toEqual([row]);
  expect(rowsOf(payloadOf({ code: 0, msg: 'ok', data: null }))).toEqual([]);
  expect(rowsOf(payloadOf({ code: 0, list: [row] }))).toEqual([row]);
  expect(rowsOf('')).toEqual([]);
});

test('a row keeps fields of its own, and none of another row', () => {
  const read = overlayReader({ orderId: given('orderId', 'order_id') });
  expect(read({ order_id: 1, note: 'a' })).toEqual({ order_id: 1, orderId: 1, note: 'a' });
  expect(read({ orderId: null, table: 4 })).toEqual({ table: 4 });
  expect(read(null)).toEqual({});
});
