import { earliestDay, mergePickedDateKeepTime, startPicking, withBound } from './activityPicking';

const now = new Date(2024, 4, 1, 12, 30, 40);
const period = (begin: string, end: string) => ({ begin, end });

test.each([
  ['a start that is past', period('2024-04-01 09:00', ''), 'begin', now, now],
  ['a start to come', period('2024-06-01 09:00', ''), 'begin', new Date(2024, 5, 1, 9), now],
  [
    'an end after its start',
    period('2024-06-01T09:00:05', 'x'),
    'end',
    new Date(2024, 5, 1, 9, 0, 5),
    new Date(2024, 5, 1, 9, 0, 5),
  ],
  ['an end without a start', period('', ''), 'end', now, now],
] as const)('%s is picked from there on', (_, chosen, bound, value, earliest) => {
  const picking = startPicking(chosen, bound, now);
  expect(picking.value).toEqual(value);
  expect(earliestDay(chosen, picking, now)).toEqual(earliest);
});

test('a picked day keeps the time of day, and a bound never passes the other', () => {
  const moment = mergePickedDateKeepTime(new Date(2024, 5, 1, 3), now);
  expect(moment).toEqual(new Date(2024, 5, 1, 12, 30));
  const until = (end: string) => withBound(period('', end), 'begin', moment, now);
  expect(until('2024-06-01 12:30')).toEqual(period('2024-06-01 12:30', '2024-06-01 12:30'));
  expect(until('2024-06-01 12:29')).toBeUndefined();
  expect(until('2024-04-30 12:30')).toEqual(period('2024-06-01 12:30', ''));
  expect(withBound(period('2024-06-01 12:31', ''), 'end', moment, now)).toBeUndefined();
});
