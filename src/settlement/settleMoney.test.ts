import {
  formatSettleMoney2,
  formatStatisticAmount,
  formatYuanGroupedFromString,
  settleAutoSetPrice,
} from './settleMoney';

test.each([
  [1234.5, '1234.50', '1,234.50', '1234.50'],
  ['-1,000,000', '-1000000.00', '-1,000,000.00', '-1000000.00'],
  ['12元', '12.00', '12.00', '12.00'],
  [undefined, '0.00', '0.00', '0.0'],
  ['0', '0.00', '0.00', '0.0'],
  ['¥12', '¥12', '¥12', '0.0'],
])('%p is written as %s, as %s, and beside a count as %s', (amount, plain, grouped, counted) => {
  expect(formatSettleMoney2(amount)).toBe(plain);
  expect(formatYuanGroupedFromString(amount)).toBe(grouped);
  expect(formatStatisticAmount(amount)).toBe(counted);
});

test('an amount that may be missing stays blank', () => {
  expect(settleAutoSetPrice(' ')).toBe('');
});
