import { detailFirstString, detailFirstStringForStats, parseCouponStatNum } from './detailText';

test('the first field that says something, for figures not a dash', () => {
  const detail = { blank: '  ', record: {}, dash: ' — ', none: 'NULL', count: 7 };
  const keys = ['missing', 'blank', 'record', 'dash', 'none', 'count'];
  expect(detailFirstString(detail, keys)).toBe(' — ');
  expect(detailFirstStringForStats(detail, keys)).toBe('7');
  expect(detailFirstString(detail, ['blank'])).toBe('');
});

test.each([
  ['10,000张', 10_000],
  ['1，200 元', 1200],
  ['-', 0],
  ['', 0],
])('the figure %j', (figure, count) => {
  expect(parseCouponStatNum(figure)).toBe(count);
});
