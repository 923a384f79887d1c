import { toDashDay } from '../../util/days';
import {
  canShowNextCalendarMonth,
  canShowPrevCalendarMonth,
  clampYmdToCalendarBounds,
  compareYmd,
  getOrderListCalendarBounds,
  isCalendarDateDisabled,
  resolveCalendarViewMonth,
} from './calendarBounds';

test.each([
  ['2027-01-05', '20270105', 0],
  ['2027-01-05 23:59:59', '2027-01-05', 0],
  ['20270104', '2027-01-05', -1],
  ['2027-02-01', '2027-01-31', 1],
  ['', null, 0],
  ['soon', '2027-01-05', -1],
  ['2027-01-05', 'soon', 1],
])('compares %p with %p', (a, b, expected) => {
  expect(compareYmd(a, b)).toBe(expected);
});

test('holds a day within bounds, both of which may be chosen', () => {
  const [min, max] = ['20270105', '2027-01-20'];
  expect(clampYmdToCalendarBounds('2027-01-04', min, max)).toBe('2027-01-05');
  expect(clampYmdToCalendarBounds('20270121', min, max)).toBe('2027-01-20');
  expect(clampYmdToCalendarBounds('20270110', min, max)).toBe('2027-01-10');
  expect(clampYmdToCalendarBounds('', min, max)).toBe('');
  expect(clampYmdToCalendarBounds('soon', min, max)).toBe('2027-01-05');
  expect(
    ['2027-01-04', min, max, '2027-01-21'].map((day) => isCalendarDateDisabled(day, min, max)),
  ).toEqual([true, false, false, true]);
});

test.each([
  { value: '2026-11-30', max: '2027-01-01', min: '', month: '2026-11-01' },
  { value: '20270301', max: '2027-01-01', min: '', month: '2027-01-01' },
  { value: '2026-05-01', max: '', min: '20260715', month: '2026-07-01' },
  { value: '2026-05-01', max: '2026-03-01', min: '2026-07-15', month: '2026-03-01' },
])('opens $value between $min and $max on $month', ({ value, max, min, month }) => {
  expect(toDashDay(resolveCalendarViewMonth(value, max, min))).toBe(month);
});

test('browses up to the months of the bounds, over the turn of the year', () => {
  const december = new Date(2026, 11, 1);
  expect(canShowNextCalendarMonth(december, '2027-01-01')).toBe(true);
  expect(canShowNextCalendarMonth(december, '2026-12-31')).toBe(false);
  expect(canShowPrevCalendarMonth(december, '2025-12-31')).toBe(true);
  expect(canShowPrevCalendarMonth(december, '2026-12-31')).toBe(false);
  expect(canShowNextCalendarMonth(december, 'soon')).toBe(true);
});

test('lets the order list look a week ahead, into the next month too', () => {
  expect(getOrderListCalendarBounds(new Date(2027, 0, 28, 23, 30))).toEqual({
    maxDate: '2027-02-04',
  });
});
