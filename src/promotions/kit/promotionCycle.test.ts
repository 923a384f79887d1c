import {
  buildReduceTimeSettingValue,
  cycleFault,
  EVERY_DAY,
  type PromotionCycle,
  parseTimePromoCycleFromDetail,
} from './promotionCycle';
import { pickedBound } from './timeSlots';

const slot = (text: string) => {
  const [begin = '', end = ''] = text.split('-');
  return { begin, end };
};
const weekly = (weekApis: number[], ...slots: string[]): PromotionCycle => ({
  openType: 2,
  openTimeType: slots.length > 0 ? 2 : 1,
  weekApis,
  timeSlots: slots.map(slot),
});

test.each([
  [[], '请选择生效周期'],
  [[1, '09:00-10:00', '10:01-11:00'], undefined],
  [[1, '00:00-24:00'], undefined],
  [[1, '9:00-'], '请完善生效时段'],
  [[1, 'ab-10:00'], '时间格式设置错误～'],
  [[1, '23:00-24:30'], '时间格式设置错误～'],
  [[1, '10:00-10:00'], '开始时间不能大于结束时间～'],
  [[1, '09:00-10:00', '10:00-11:00'], '与10:00-11:00时段有重叠～'],
  [[1, '23:59-24:00', '22:00-23:59'], '与22:00-23:59时段有重叠～'],
  [[1, '08:00-09:00', '12:00-13:00', '08:30-08:45'], '与08:30-08:45时段有重叠～'],
] as [(number | string)[], string | undefined][])('the weekdays and slots %j', (parts, fault) => {
  const [day, ...slots] = parts;
  expect(cycleFault(weekly(day === undefined ? [] : [Number(day)], ...slots.map(String)))).toBe(
    fault,
  );
});

test('an evening may last until midnight', () => {
  const evening = { ...slot('22:00-23:00'), ...pickedBound('end', '00:00') };
  expect(cycleFault({ ...weekly([5], ''), timeSlots: [evening] })).toBeUndefined();
  expect(pickedBound('begin', '00:00')).toEqual({ begin: '00:00' });
});

test('what every day hides is neither checked nor sent', () => {
  const hidden: PromotionCycle = { ...weekly([], '-'), openType: 1 };
  expect([cycleFault(hidden), buildReduceTimeSettingValue(hidden)]).toEqual([undefined, '']);
});

test.each([
  [weekly([0, 5, 1]), '0,1,5', ['00:00-24:00']],
  [weekly([2], '20:00-23:59', '09:00 -10:00'), '2', ['20:00-24:00', '09:00-10:00']],
])('the cycle %j is sent and read back', (cycle, weeks, times) => {
  const setting = buildReduceTimeSettingValue(cycle);
  const sent = times.map(slot).map(({ begin, end }) => ({ begin_time: begin, end_time: end }));
  expect(setting).toEqual({ weeks, times: sent });
  const detail = { open_type: 2, time_setting: JSON.stringify(setting) };
  expect(parseTimePromoCycleFromDetail(detail)).toMatchObject({
    openTimeType: cycle.openTimeType,
    weekApis: weeks.split(',').map(Number),
    timeSlots: times.map(slot),
  });
});

test.each([
  [{ open_type: 3, time_setting: { weeks: '1' } }, EVERY_DAY],
  [{ open_type: '2', time_setting: '{"weeks' }, weekly([], '09:00-10:00')],
  [
    { openType: ' 2 ', timeSetting: { weeks: '1,x,2', times: [{ beginTime: '08:00:00' }, 7] } },
    weekly([1, 2], '08:00-10:00'),
  ],
  [
    { open_type: 2, time_setting: { weeks: '1', times: [{ begin_time: '', end_time: '' }] } },
    weekly([1], '09:00-10:00'),
  ],
])('the saved cycle %j', (detail, cycle) => {
  expect(parseTimePromoCycleFromDetail(detail)).toEqual(cycle);
});
