import { detailFirstString, isPlaceholderStatScalar, parseCouponStatNum } from './detailText';

test('the first field that says something', () => {
  const detail = { blank: '  ', record: {}, count: 7, name: '午市' };
  expect(detailFirstString(detail, ['missing', 'blank', 'record', 'count', 'name'])).toBe('7');
  expect(detailFirstString(detail, ['blank'])).toBe('');
});

test('a dash or the like is no figure, and 0 is one', () => {
  const figures = [' — ', 'NULL', null, [3], '0', 0];
  expect(figures.map(isPlaceholderStatScalar)).toEqual([true, true, true, true, false, false]);
});

test.each([
  ['10,000张', 10_000],
  ['1，200 元', 1200],
  ['-', 0],
  ['', 0],
])('the figure %j', (figure, count) => {
  expect(parseCouponStatNum(figure)).toBe(count);
});
