import { payloadOf } from '../net/answer';
import {
  code,
  exact,
  type Field,
  filledText,
  flag,
  given,
  id,
  int,
  number,
  numericId,
  overlayReader,
  text,
  trimmedText,
} from './read';
import { rowsOf } from './values';

const LONG_ID = '1234567890123456789';

test.each<[string, Field<unknown>, object, unknown]>([
  ['the given spelling first', given('shop_name'), { shopName: 'b', shop_name: 'a' }, 'a'],
  ['its twin', given('shop_name', 'title'), { title: 'c', shopName: 'b' }, 'b'],
  ['the twin of a camel', given('orderShortNum'), { order_short_num: 0 }, 0],
  ['one spelling only', given(exact('shop_name'), 'title'), { title: 'c', shopName: 'b' }, 'c'],
  ['a blank text', text('a', 'b'), { a: null, b: '' }, ''],
  ['a number as text', text('a'), { a: 0 }, '0'],
  ['a boolean as text', text('a'), { a: false }, 'false'],
  ['no text in a record', text('a'), { a: {} }, undefined],
  ['a text without its blanks', trimmedText('a'), { a: ' x ' }, 'x'],
  ['the first filled text', filledText('a_b', 'c'), { a_b: ' ', aB: [], c: ' x ' }, 'x'],
  ['no filled text', filledText('a'), { a: '' }, undefined],
  ['the first number', number('a_b', 'c'), { a_b: '', aB: 'x', c: '12' }, 12],
  ['blanks as 0', number('a'), { a: '   ' }, 0],
  ['no number with a comma', number('a'), { a: '1,000' }, undefined],
  ['no number in a list', number('a', 'b'), { a: [5], b: true }, 1],
  ['the whole part of a text', int('a'), { a: '12.9' }, 12],
  ['the whole part of a number', int('a'), { a: -3.7 }, -3],
  ['leading digits', int('a'), { a: ' 7kg' }, 7],
  ['leading digits only', int('a'), { a: '0x1A' }, 0],
  ['a state in a text', code('a_b'), { a_b: '', aB: '3' }, 3],
  ['a flag as a state', code('a'), { a: 'false' }, 0],
  ['nothing when the first value has none', int('a', 'b'), { a: '', b: 2 }, undefined],
  ['an id among junk', id('a_b', 'c', 'd'), { a_b: {}, aB: true, c: ' ', d: ' 7 ' }, '7'],
  ['an id as the number that it is', id('a'), { a: 7 }, 7],
  ['a long id', id('a'), { a: LONG_ID }, LONG_ID],
  ['no id whose digits are lost', id('a'), { a: Number(LONG_ID) }, undefined],
  ['an id for a number', numericId('a'), { a: '88' }, 88],
  ['an id too long for a number', numericId('a'), { a: LONG_ID }, LONG_ID],
])('a field reads %s', (_, field, row, expected) => {
  expect(field(row as Record<string, unknown>)).toBe(expected);
});

test('rows are found wherever a service puts them, and an answer without data has none', () => {
  const row = { id: 1 };
  expect(rowsOf([row])).toEqual([row]);
  expect(rowsOf({ list: [row], total: 1 })).toEqual([row]);
  expect(rowsOf({ data: [row] })).toEqual([row]);
  expect(rowsOf(row)).toEqual([row]);
  expect(rowsOf(payloadOf({ code: 0, msg: 'ok', data: null }))).toEqual([]);
  expect(rowsOf(payloadOf({ code: 0, list: [row] }))).toEqual([row]);
  expect(rowsOf({})).toEqual([]);
  expect(rowsOf('')).toEqual([]);
});

test('a row keeps fields of its own, and none of another row', () => {
  const read = overlayReader({ orderId: given('orderId', 'order_id') });
  expect(read({ order_id: 1, note: 'a' })).toEqual({ order_id: 1, orderId: 1, note: 'a' });
  expect(read({ orderId: null, table: 4 })).toEqual({ table: 4 });
  expect(read(null)).toEqual({});
});

test.each([1, '1', ' 1 ', true, 'true', 'TRUE'])('the flag %j is set', (is_new) => {
  expect(flag('is_new')({ is_new })).toBe(true);
});

test.each([0, '0', 2, false, 'false', '', 'null'])('the flag %j is not', (is_new) => {
  expect(flag('is_new')({ is_new })).toBe(false);
});
