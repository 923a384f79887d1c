/*
 * Checks the booking calendar on a faked clock: where a package ends, how a day is shown and which
 * months are offered. The cases share DAYS, which passes through normalizeBenefitTimeDic, so the
 * reading of raw entries is tested along with them.
 */
import { normalizeBenefitTimeDic } from './benefitDays';
import {
  computeGearRangeEndYmd,
  dateSixMonthsLaterLastDay,
  enumerateGearPayCalendarMonths,
  formatGearPayYmd,
} from './gearPayCalendar';
import { getDayMeta } from './gearPayDay';

beforeEach(() => {
  // On a 31st, adding one month to the full date would skip February, so months must be counted
  // from their first day.
  jest.useFakeTimers({ now: new Date(2027, 0, 31, 12) });
});

/**
 * "soon" becomes NaN and counts as no status.
 */
const DAYS = normalizeBenefitTimeDic({
  '2027-02-05': { status: '2' },
  '2027-02-10': { status: 'soon' },
  '2027-02-11': { status: 4 },
  '2027-02-20': { status: 0, price: 79, activity_desc: '特惠' },
  '2027-02-21': { status: 0, price: '' },
  '2027-02-22': { status: 1 },
  '2027-01-30': { status: 0, price: 5 },
  '2027-3-1': { status: 3 },
  '2027-03-02': 3,
});

// Seven days from 2 February would reach the 8th, but the 5th is sold out, so the package ends on
// the 4th.
test.each([
  ['2027-03-01', 7, '2027-03-07'],
  ['2027-03-01', 7.9, '2027-03-07'],
  ['2027-03-01', 0, '2027-03-01'],
  ['2027-03-01', Number.NaN, '2027-03-01'],
  ['2027-02-02', 7, '2027-02-04'],
  ['2027-02-04', 7, '2027-02-04'],
  ['2027-02-09', 7, '2027-02-10'],
  ['2027-02-11', 2, '2027-02-12'],
  ['2028-06-28', 7, '2028-06-30'],
])('a package from %s for %p days ends on %s', (start, days, end) => {
  expect(computeGearRangeEndYmd(start, days, DAYS)).toBe(end);
});

test.each([
  ['2027-02-01', false, '¥99', undefined],
  ['2027-02-05', true, '已售罄', undefined],
  ['2027-02-10', false, '¥99', undefined],
  ['2027-02-11', false, '¥99', undefined],
  ['2027-02-20', false, '¥79', '特惠'],
  ['2027-02-21', false, '¥99', undefined],
  ['2027-02-22', true, '已购买', undefined],
  ['2027-01-30', true, '不可选', undefined],
  ['2027-01-31', false, '¥99', undefined],
  ['2028-07-01', true, '不可选', undefined],
])('%s: taken %p, "%s", badge %p', (day, disabled, sub, topBadge) => {
  // With a time the text is read as local; a bare date would be UTC and could fall on the day
  // before.
  const shown = getDayMeta(new Date(`${day}T00:00`), DAYS, '99');
  expect([shown?.disabled, shown?.sub, shown?.topBadge]).toEqual([disabled, sub, topBadge]);
});

test('one books for this month and the seventeen after it', () => {
  const end = dateSixMonthsLaterLastDay(new Date());
  const months = enumerateGearPayCalendarMonths(end);
  expect(formatGearPayYmd(end)).toBe('2028-06-30');
  expect(months).toHaveLength(18);
  expect(months.at(-1)).toEqual({ year: 2028, month: 5 });
});
