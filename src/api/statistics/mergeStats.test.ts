import {
  isPlaceholderStatsScalar,
  mergeOrderOcStatsResponsePayload,
  sdMoney2FromApi,
} from './mergeStats';

const REAL_DAY = { todayIncome: 3 };
const DAY_WITH_ORDERS = { todayIncome: '0.00', orderAmount: 20 };
const BLANK_DAY = { todayIncome: '-' };

test.each([
  [
    'figures in JSON text within a wrapper',
    { data: JSON.stringify({ countBean: { todayIncome: '36.50' } }) },
    { todayIncome: '36.50' },
  ],
  [
    'a real amount beside the payload in place of a placeholder in it',
    { data: { todayIncome: '0.00' }, bean: { todayIncome: 12.5 } },
    { todayIncome: 12.5 },
  ],
  [
    "the payload's own amount rather than another",
    { data: { todayIncome: '8.00' }, bean: { todayIncome: '9.00' } },
    { todayIncome: '8.00' },
  ],
  [
    'a day where the payload leaves it blank',
    { data: { date: ' ' }, bean: { date: '20270101' } },
    { date: '20270101' },
  ],
  [
    'days with an income in place of days without',
    { data: { countBeanList: [BLANK_DAY] }, countBeanList: [BLANK_DAY, REAL_DAY] },
    { countBeanList: [BLANK_DAY, REAL_DAY] },
  ],
  [
    'days that brought orders rather than others',
    { data: { countBeanList: [DAY_WITH_ORDERS] }, countBeanList: [REAL_DAY] },
    { countBeanList: [DAY_WITH_ORDERS] },
  ],
])('an answer gives %s', (_, answer, merged) => {
  expect(mergeOrderOcStatsResponsePayload({ flag: 1, result: true, ...answer })).toMatchObject(
    merged,
  );
});

test("an answer's frame is no figure", () => {
  const answer = { flag: 1, result: true, data: { orderNum: 1 }, time: 5 };
  expect(mergeOrderOcStatsResponsePayload(answer)).toEqual({ orderNum: 1 });
});

test('placeholders are told from real values', () => {
  const placeholders = ['—', '--', '0', '-0', '0.00', ' ', '0,00', '0元', 0, null, undefined];
  const real = ['1,0', 'abc', '¥0', 0.01, true, {}];
  expect(placeholders.filter((value) => !isPlaceholderStatsScalar(value))).toEqual([]);
  expect(real.filter(isPlaceholderStatsScalar)).toEqual([]);
});

test.each([
  [' 1,234.5 ', '1234.50'],
  ['12元', '12.00'],
  [0.125, '0.13'],
  [-0.001, '0.00'],
  ['abc', 'abc'],
  ['', undefined],
  [null, undefined],
])('the amount %p is read as %p', (value, amount) => {
  expect(sdMoney2FromApi(value)).toBe(amount);
});
