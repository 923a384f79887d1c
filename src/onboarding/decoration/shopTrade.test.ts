import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createShopTrade } from './shopTrade';

const simulator = useSimulator();
const tips = useTips();
const HOUR = 60;

beforeEach(() => logInAs('13800138015'));

async function opened(info?: object, mobile = '13800138015') {
  if (info) {
    simulator.next({ path: PATHS.settleDecorateInfo, answer: { flag: 1, data: info } });
  }
  const trade = createShopTrade(mobile);
  await trade.known.load();
  return { ...trade, form: trade.store.getState };
}

test.each<[why: string, info: object, form: object]>([
  [
    'in the words of today',
    {
      shop_base: { threshold_amount: 20 },
      open_setting: [{ begin_time: '9:00', end_time: '21:30' }],
      content: ' 买一送一 ',
      delivery_type: 'true',
      is_self_take_new: '010',
    },
    {
      announcement: '买一送一',
      hours: { begin: '09:00', end: '21:30' },
      selfDelivery: true,
      threshold: '20',
      ...{ delivery: false, pickUp: true, dineIn: false },
    },
  ],
  [
    'in those of earlier days, with hours that run past midnight',
    { open_time: '22:00-02:00', is_self_take_new: '01', open_eat_in: '0' },
    {
      hours: { begin: '22:00', end: '02:00' },
      selfDelivery: false,
      delivery: true,
      pickUp: true,
      dineIn: false,
    },
  ],
])('what the platform knows %s', async (_, info, known) => {
  const { form } = await opened(info);
  expect(form()).toMatchObject(known);
});

test('a shop opens before it closes', async () => {
  const { chooseTime, form } = await opened();
  expect(chooseTime('begin', 21.5 * HOUR)).toBe(false);
  expect(chooseTime('end', 23 * HOUR)).toBe(true);
  expect(chooseTime('begin', 21.5 * HOUR)).toBe(true);
  expect(chooseTime('end', 21.5 * HOUR)).toBe(false);
  expect(form().hours).toEqual({ begin: '21:30', end: '23:00' });
  expect(tips()).toEqual(['开始时间需早于结束时间', '开始时间需早于结束时间']);
});

test('what is missing is said, and what only the platform understands goes back to it', async () => {
  const slot = { begin_time: '22:00', end_time: '02:00', deadline: '30', pre_order: 2 };
  await (await opened({})).save(jest.fn());
  const { save, chooseTime, change } = await opened({ open_setting: slot });
  const onSaved = jest.fn();
  chooseTime('end', 23 * HOUR);
  chooseTime('begin', 6 * HOUR);
  chooseTime('end', 10 * HOUR);
  await save(onSaved);
  change({ threshold: '15', delivery: false, pickUp: false, dineIn: false });
  await save(onSaved);
  expect(tips()).toEqual(['请选择营业时段', '请填写起送价', '请至少选择一种配送方式']);

  change({ delivery: true, dineIn: true });
  simulator.next({ path: PATHS.settleDecorateSave, lost: true });
  await save(onSaved);
  expect(tips().at(-1)).toBe('网络异常，请重试');
  await save(onSaved);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(storefrontOf(simulator.world.at(1068603))).toMatchObject({
    threshold: '15',
    modes: '101',
    hours: [{ slots: [{ begin_time: '06:00', end_time: '10:00', deadline: '30', pre_order: 2 }] }],
  });
});

test.each([
  [14, ['10:00-14:00', '16:30-21:30']],
  [21, ['10:00-21:00']],
])('a shop that closes at %i and opens again later still does', async (hour, spans) => {
  await logInAs('13800138000');
  const { save, chooseTime } = await opened(undefined, '13800138000');
  chooseTime('end', hour * HOUR);
  await save(jest.fn());
  const [{ slots } = { slots: [] }] = storefrontOf(simulator.world.at()).hours;
  expect(slots.map(({ begin_time, end_time }) => `${begin_time}-${end_time}`)).toEqual(spans);
});

test.each([
  ['18:00', '02:00'],
  ['00:00', '24:00'],
])('hours from %s to %s are shown, and stay as they are', async (begin, end) => {
  await logInAs('13800138000');
  const storefront = storefrontOf(simulator.world.at());
  const [week] = storefront.hours;
  const [slot] = week?.slots ?? [];
  if (!week || !slot) throw new Error('The shop has no hours.');
  week.slots = [{ ...slot, begin_time: begin, end_time: end }];
  const before = structuredClone(storefront.hours);
  const { save, change, form } = await opened(undefined, '13800138000');
  expect(form().hours).toEqual({ begin, end });
  change({ announcement: '今日买一送一' });
  const onSaved = jest.fn();
  await save(onSaved);
  expect(onSaved).toHaveBeenCalled();
  expect(storefrontOf(simulator.world.at()).hours).toEqual(before);
});

test('the weekend keeps its own hours when those of the weekdays change', async () => {
  await logInAs('13800138000');
  const storefront = storefrontOf(simulator.world.at());
  const [week] = storefront.hours;
  if (!week) throw new Error('The shop has no hours.');
  const weekend = { days: [6, 7], slots: week.slots.slice(0, 1) };
  storefront.hours = [{ ...week, days: [1, 2, 3, 4, 5] }, weekend];
  const { save, chooseTime } = await opened(undefined, '13800138000');
  chooseTime('begin', 8 * HOUR);
  simulator.next({ path: PATHS.accountInfo, cut: true });
  const onSaved = jest.fn();
  await save(onSaved);
  expect(onSaved).not.toHaveBeenCalled();
  await save(onSaved);
  expect(onSaved).toHaveBeenCalled();
  expect(storefront.hours).toMatchObject([
    { days: [1, 2, 3, 4, 5], slots: [{ begin_time: '08:00' }, week.slots[1]] },
    weekend,
  ]);
});

test('who looks through the page keeps all hours; an emptied notice is gone', async () => {
  await logInAs('13800138000');
  const { shop, world } = simulator.world.at();
  const { hours } = storefrontOf({ shop, world });
  hours.push({ days: [6], slots: [{ begin_time: '08:00', end_time: '09:00' }] });
  const before = structuredClone(hours);
  shop.announcement = '今日买一送一';
  const { save, change } = await opened(undefined, '13800138000');
  await save(jest.fn());
  expect([storefrontOf({ shop, world }).hours, shop.announcement]).toEqual([
    before,
    '今日买一送一',
  ]);
  change({ announcement: '' });
  await save(jest.fn());
  expect(shop.announcement).toBe('');
});

test('without a mobile the press is answered', async () => {
  const { save } = await opened(undefined, '');
  await save(jest.fn());
  expect(tips()).toEqual(['缺少有效手机号，请返回上一步填写或保存']);
});
