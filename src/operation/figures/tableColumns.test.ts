import { normalizeStatisItemFromApi } from '../../api/statistics/businessStatistics';
import { CHAIN_SALE_COLUMNS, formatBusStatisOrderTime, GOODS_COLUMNS } from './tableColumns';

test.each([
  ['2024-05-01 12:34:56', '05-01 12:34'],
  ['2024-05-01T12:34:56', '05-01 12:34'],
  ['12:30', '12:30'],
  ['', '-'],
  [undefined, '-'],
])('the order time %p reads %s', (time, text) => {
  expect(formatBusStatisOrderTime(time)).toBe(text);
});

test('a time reads the same in seconds and in milliseconds', () => {
  const time = new Date(2024, 4, 1, 12, 34, 56).getTime();
  expect(formatBusStatisOrderTime(time)).toBe('05.01 12:34:56');
  expect(formatBusStatisOrderTime(String(time / 1000))).toBe('05.01 12:34:56');
});

test.each([
  [GOODS_COLUMNS, { date: '2024-05-01', cost_price: 'abc' }, '2024.\u200b05.01 - abc元 - 0.00元'],
  [
    CHAIN_SALE_COLUMNS,
    { goodsCostAmount: '1,234.5', deliveryFee: '-3', extraAmount: '2.5' },
    '- - 1234.50元 0元 2.5元 0元',
  ],
])('a row has a text in every column', (columns, row, texts) => {
  const item = normalizeStatisItemFromApi(row);
  expect(columns.map(({ cell }) => cell(item)).join(' ')).toBe(texts);
});
