import {
  typedAmount,
  typedBankAccount,
  typedCode,
  typedCount,
  typedDegrees,
  typedMobile,
} from './typed';

test.each([
  ['12.5', '12.5'],
  [' 12.50\n', '12.50'],
  ['１２', '12'],
  ['1。5', '1.5'],
  ['1，234．50', '1234.50'],
  ['007', '7'],
  ['0.5', '0.5'],
  ['12.', '12'],
  ['12.345', undefined],
  ['1,5', undefined],
  ['12,5', undefined],
  ['1,0000', undefined],
  ['1.2,345', undefined],
  ['1e3', undefined],
  ['-3', undefined],
  ['免费', undefined],
  ['5元', undefined],
  ['.', undefined],
  ['', undefined],
])('the amount "%s" is sent as %s', (text, amount) => {
  expect(typedAmount(text)).toBe(amount);
});

test.each([
  ['1,000', 1000],
  ['２０', 20],
  ['0', 0],
  ['12.5', undefined],
  ['1,5', undefined],
  ['12345678901234567', undefined],
  ['', undefined],
])('the count "%s" is sent as %s', (text, count) => {
  expect(typedCount(text)).toBe(count);
});

test('degrees keep their decimals, and a comma is no point', () => {
  expect(['114.352167', '-33.9', '114,35', ''].map(typedDegrees)).toEqual([
    '114.352167',
    '-33.9',
    undefined,
    undefined,
  ]);
});

test.each([
  '+86 138 0013 8000',
  '0086-138-0013-8000',
  '8613800138000',
  '\u202d１３８００１３８０００\u202c',
])('the mobile "%s" is that of the owner', (text) => {
  expect(typedMobile(text)).toBe('13800138000');
});

test.each([
  ['６２２２ 0202-0201 8865', '6222020202018865'],
  ['六二二五8802', undefined],
  ['8802', undefined],
])('money goes to the account "%s" as %s', (text, account) => {
  expect(typedBankAccount(text)).toBe(account);
});

test('a card number loses its blanks and line breaks', () => {
  expect(typedCode(' 6222 0212\u00a03456\n7890 ')).toBe('6222021234567890');
});
