import {
  localYyyyMmDdDaysOffset,
  monthRangeYyyyMmddFromAnchor,
  settleHistoryDateToDash,
  yyyyMmDdToDotDisplay,
  yyyyMmDdToMonthDay,
} from './settleDays';

beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 2, 1, 1) }));
afterEach(() => jest.useRealTimers());

test('a month ends today, or with its last day', () => {
  const endOf = (month: number) => monthRangeYyyyMmddFromAnchor(new Date(2024, month, 31)).end_date;
  expect(monthRangeYyyyMmddFromAnchor(new Date(2024, 2, 1))).toEqual({
    start_date: '20240301',
    end_date: '20240301',
  });
  expect(monthRangeYyyyMmddFromAnchor(new Date(2024, 1, 9)).end_date).toBe('20240229');
  expect(endOf(0)).toBe('20240131');
  expect(localYyyyMmDdDaysOffset(-1)).toBe('20240229');
});

test.each([
  ['20240503', '2024-05-03', '2024.05.03', '05.03'],
  ['2024-05-03 08:00', '2024-05-03', '2024.05.03', '05.03'],
  ['2024/05', '2024/05', '2024/05', '2024/05'],
])('the day %s can look like %s, %s and %s', (day, dashed, dotted, short) => {
  expect(settleHistoryDateToDash(day)).toBe(dashed);
  expect(yyyyMmDdToDotDisplay(day)).toBe(dotted);
  expect(yyyyMmDdToMonthDay(day)).toBe(short);
});
