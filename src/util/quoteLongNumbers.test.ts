import { quoteLongNumbers } from './quoteLongNumbers';

test.each([
  ['an id beyond 64 bits of a number', '{"id":1234567890123456789}', { id: '1234567890123456789' }],
  ['16 digits below 2^53', '[1000000000000001]', ['1000000000000001']],
  ['15 characters', '[123456789012345, -12345678901234]', [123456789012345, -12345678901234]],
  ['the sign counts', '[-123456789012345]', ['-123456789012345']],
  [
    'point and exponent count',
    '[0.12345678901234, 1234567890123e+2]',
    ['0.12345678901234', '1234567890123e+2'],
  ],
  [
    'several in a row',
    '[ 1234567890123456 ,1234567890123457]',
    ['1234567890123456', '1234567890123457'],
  ],
  ['nothing but the number', '1234567890123456', '1234567890123456'],
  ['inside a text', '{"a":":1234567890123456789,"}', { a: ':1234567890123456789,' }],
  [
    'after escaped quotes and backslashes',
    String.raw`{"a":"x\":1234567890123456,","b\\":1234567890123456,"c":"\\\""}`,
    { a: 'x":1234567890123456,', 'b\\': '1234567890123456', c: '\\"' },
  ],
])('%s', (_, json, value) => {
  expect(JSON.parse(quoteLongNumbers(json))).toEqual(value);
});

test.each([
  '{"a":12345678901234567-}',
  '[01234567890123456789]',
  '{"a":"1234567890123456',
  '[1234567890123456.]',
])('leaves the broken text %s broken', (json) => {
  expect(() => JSON.parse(quoteLongNumbers(json))).toThrow(SyntaxError);
});
