import { fmtTime, requestTimeText } from './orderTimes';

test.each([
  ['2024-05-01 12:30:45', '05-01 12:30:45'],
  ['20240501123045', '05-01 12:30:45'],
  ['20240501', '05-01 00:00'],
  ['2024-05-01T08:09', '05-01 08:09'],
  ['2027/01/01 12:30:00', '01-01 12:30:00'],
  ['2027/1/9 12:30', '01-09 12:30'],
  ['2027/1/1 9:05', '01-01 09:05'],
  ['2027-01-01 9:05:07', '01-01 09:05:07'],
  ['abc', 'abc'],
  [null, ''],
])('the time %s reads "%s"', (time, text) => {
  expect(fmtTime(time)).toBe(text);
});

test('an epoch time reads the same in seconds and milliseconds, as number and text', () => {
  const seconds = new Date(2027, 0, 4, 11, 38, 5).getTime() / 1000;
  for (const time of [seconds, seconds * 1000, String(seconds), String(seconds * 1000)]) {
    expect(fmtTime(time)).toBe('01-04 11:38:05');
  }
});

test.each([
  ['2024-05-06 12:30:45', '05-06 12:30:45'],
  ['2024-05-06T08:09', '05-06 08:09'],
  ['20240506', '05-06 00:00'],
  ['2024/05/06 12:30', '2024/05/06 12:30'],
  ['', ''],
])('the time "%s" of a request reads "%s"', (time, text) => {
  expect(requestTimeText(time)).toBe(text);
});
