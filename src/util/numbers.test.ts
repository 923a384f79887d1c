import { leadingAmount } from './numbers';

test.each([
  ['1,234.5元', '1234.50'],
  ['-3', '-3.00'],
  ['-0.001', '0.00'],
  ['元', undefined],
])('the amount of "%s"', (text, amount) => {
  expect(leadingAmount(text)).toBe(amount);
});
