import {
  aggregateRows,
  parseAmtCountFromValue,
  pickSettledPendingFromList,
} from './settledPending';

test.each([
  ['¥1,234.5 12笔', '1234.50', '12'],
  ['-¥12.50 3笔', '-12.50', '3'],
  ['¥ -12.50，3 笔', '-12.50', '3'],
  ['-￥12.5 3笔', '-12.50', '3'],
  ['12笔 ¥1,234.50', '1234.50', '12'],
  ['暂无', '0.00', '0'],
])('%s is read as %s of %s orders', (value, amt, n) => {
  expect(parseAmtCountFromValue(value)).toEqual({ amt, n });
});

test('the split is taken from the lines that tell it', () => {
  const lines = [{ title: '已 结 算', value: '¥3.00 1笔' }, { title: '其他' }];
  expect(pickSettledPendingFromList(lines)).toEqual({
    settled: { amt: '3.00', n: '1' },
    pending: { amt: '0.00', n: '0' },
  });
  expect(pickSettledPendingFromList([{ title: '其他', value: '¥3.00' }])).toBeUndefined();
});

test('the days of a month add up, whatever is missing', () => {
  const days = [
    { todayIncome: '', orderNum: '12', orderAmount: '1,000.5', refundAmount: '-' },
    { todayIncome: '', refundNum: 'x' },
  ];
  expect(aggregateRows(days)).toEqual({ vo: 12, ro: 0, to: 1000.5, rd: 0 });
});
