import {
  normalizeYmdForForm,
  parseExpiryRangeHint,
  parseIdCardValidityRangeString,
} from './documentValidity';

const begin = '2015-03-10';
const end = '2026-03-09';

test.each([
  ['2015.03.10-2026.03.09', begin, end],
  ['2015-3-10～2026-3-9', begin, end],
  ['2015年3月10日至2026年3月9日', begin, end],
  ['签发 2015/03/10 到 2026/03/09 有效', begin, end],
  ['2015.3.10-长期', begin, '长期'],
  ['2015年3月10日　至　无固定期限', begin, '长期'],
  ['永久 ', '', '长期'],
  ['有效期至2026/3/9', '', end],
  ['见附页', '', ''],
])('the validity "%s" is read whole', (text, first, last) => {
  expect(parseExpiryRangeHint(text)).toEqual({ begin: first, end: last });
});

test('the lone date of an identity card is its first day, unless it says otherwise', () => {
  expect(parseIdCardValidityRangeString('2015.03.10')).toEqual({ begin, end: '' });
  expect(parseIdCardValidityRangeString('2015.03.10-长期')).toEqual({ begin, end: '长期' });
  expect(parseIdCardValidityRangeString('有效期至2026-03-09')).toEqual({ begin: '', end });
});

test.each([
  ['2020/1/5 08:00:00', '2020-01-05'],
  ['2020年1月5日', '2020-01-05'],
  [' 长期 ', '长期'],
  ['20200105', '20200105'],
])('a form shows the date %s as %s', (text, shown) => {
  expect(normalizeYmdForForm(text)).toBe(shown);
});
