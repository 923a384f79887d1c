import { normalizeAccountInfoFromApi } from '../../api/accounts/accountInfo';
import {
  formatBusinessHoursRowSubtitle,
  formatDayRangeLabel,
  parseAccountToOpenTimeGroups,
  parseWeekstrToIds,
} from './openTimeGroups';

test.each<[days: number[], label: string]>([
  [[1, 2, 3, 4, 5], '周一至周五'],
  [[1, 2], '周一至周二'],
  [[1, 3], '周一、周三'],
  [[1, 2, 4, 5, 6], '周一至周二、周四至周六'],
  [[1, 6, 7], '周一、周六至周日'],
  [[], ''],
])('the days %j read %s', (days, label) => {
  expect(formatDayRangeLabel(days)).toBe(label);
});

test('days are read with any comma, once each; other names are no days', () => {
  expect(parseWeekstrToIds('周日、周三,周五，周一、周一、礼拜二')).toEqual([1, 3, 5, 7]);
});

const SLOT = { begin_time: '09:00', end_time: '14:00' };

test.each<[why: string, account: object, line: string, days: number[]]>([
  [
    'groups of days',
    { weeks_no: [{ weekstr: '周一', open_setting: [SLOT] }] },
    '周一 09:00-14:00',
    [1],
  ],
  ['a group without times', { weeks_no: [{ weekstr: '周一、周二' }] }, '周一至周二', [1, 2]],
  [
    'the same times every day',
    { open_rules: '0', open_setting: [SLOT] },
    '周一至周日 09:00-14:00',
    [1, 2, 3, 4, 5, 6, 7],
  ],
  [
    'times for other rules',
    { open_rules: '1', open_setting: [SLOT], open_time: '9:00-14:00' },
    '9:00-14:00',
    [],
  ],
  ['a text of the service', { time_str: '工作日', weeks_no: [{ weekstr: '周二' }] }, '工作日', [2]],
  ['nothing', {}, '', []],
])('hours kept as %s', (_, fields, line, days) => {
  const account = normalizeAccountInfoFromApi({ id: 1, ...fields });
  expect(formatBusinessHoursRowSubtitle(account)).toBe(line);
  expect(parseAccountToOpenTimeGroups(account)[0]?.week_ids).toEqual(days);
});
