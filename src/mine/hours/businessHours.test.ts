import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { getAccountInfo } from '../../api/accounts/account';
import { PATHS } from '../../net/paths';
import { parseHHmm } from '../../shop/hours/timeOfDay';
import { createBusinessHours } from './businessHours';

const simulator = useSimulator();
const tips = useTips();

async function opened(mobile = '13800138000') {
  await logInAs(mobile);
  const { data } = await getAccountInfo();
  if (!data) throw new Error('The account did not come.');
  const hours = createBusinessHours(data);
  const choose = (group: number, slot: number, begin: string, end: string) => {
    hours.chooseTimes({ group, slot });
    hours.confirmTime(parseHHmm(begin) ?? 0);
    hours.confirmTime(parseHHmm(end) ?? 0);
  };
  const slots = (group = 0) =>
    hours.store
      .getState()
      .groups[group]?.shop_open_setting.map(({ begin_time, end_time }) => [begin_time, end_time]);
  return { ...hours, choose, slots };
}

test('spans of a day may touch, but neither overlap nor end before they begin', async () => {
  const { choose, slots, addSlot } = await opened();
  expect(slots()).toEqual([
    ['10:00', '14:00'],
    ['16:30', '21:30'],
  ]);
  choose(0, 0, '10:00', '16:30');
  expect(slots()?.[0]).toEqual(['10:00', '16:30']);
  choose(0, 0, '11:00', '16:31');
  expect(slots()?.[0]).toEqual(['11:00', '16:30']);
  choose(0, 0, '16:30', '16:00');
  expect(slots()?.[0]).toEqual(['11:00', '16:00']);
  expect(tips()).toEqual(['与16:30-21:30时段有重叠～', '开始时间不能大于结束时间～']);

  addSlot(0);
  addSlot(0);
  expect(tips().at(-1)).toBe('已达最大值～');
});

test('a day is open in one group only, and nothing is sent that is not whole', async () => {
  const { addGroup, toggleDay, choose, save, removeGroup, store } = await opened();
  const onSaved = jest.fn();
  addGroup();
  toggleDay(1, 7);
  toggleDay(0, 7);
  toggleDay(1, 7);
  await save(onSaved);
  expect(tips()).toEqual(['请不要重复选择营业日～', '请完善营业时段～']);

  choose(1, 0, '11:00', '20:00');
  simulator.next({ path: PATHS.commercialSetting, cut: true });
  await save(onSaved);
  expect(tips().at(-1)).toContain('网络');
  simulator.next({ path: PATHS.commercialSetting, answer: { flag: 0, msg: '请稍后再试' } });
  await save(onSaved);
  expect([tips().at(-1), onSaved.mock.calls]).toEqual(['请稍后再试', []]);
  await save(onSaved);
  expect(onSaved).toHaveBeenCalledTimes(1);
  const { hours, category } = storefrontOf(simulator.world.at());
  expect(hours.map(({ days }) => days)).toEqual([[1, 2, 3, 4, 5, 6], [7]]);
  expect(hours[0]?.slots[0]).toMatchObject({ deadline: '30', pre_order: '1' });
  expect(category.name).toBe('麻辣香锅');

  removeGroup(0);
  removeGroup(0);
  expect([tips().at(-1), store.getState().groups.length]).toEqual(['最少添加一个营业日～', 1]);
});

test('hours that are stored although no answer came are found, in whatever order their days stand', async () => {
  const { addGroup, toggleDay, choose, save } = await opened();
  addGroup();
  toggleDay(0, 1);
  toggleDay(1, 1);
  choose(1, 0, '11:00', '20:00');
  simulator.next({ path: PATHS.commercialSetting, lost: true });
  await save(jest.fn());
  expect(tips()).toEqual([]);
});
