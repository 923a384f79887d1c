import { waitFor } from '@testing-library/react-native';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { activityKindOf, activityStatusOf, createActivityDetail } from './activityDetail';

const simulator = useSimulator();
const told = jest.fn();
const onClose = jest.fn();
const onAbandoned = jest.fn();

beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(({ message }) => told(message));
  await logInAs('13800138000');
});

const promotionNamed = (name: string) =>
  promotionsOf(simulator.world.at()).find((promotion) => promotion.name === name);

function open(name: string, promotion_type?: string) {
  const promotion_id = String(promotionNamed(name)?.id);
  const item = { promotion_id, promotion_name: name, promotion_type };
  return createActivityDetail({ item, onClose, onAbandoned });
}

test.each([
  ['午市满减', '4', 'reduce'],
  ['进店领券', '6', 'coupon'],
  ['同学拼团', undefined, 'group'],
  ['小吃折扣', undefined, 'time'],
])('%s is found in whichever call knows it', async (name, type, kind) => {
  const activity = open(name, type);
  await activity.load();
  const { data: detail = {} } = activity.store.getState();
  expect(detail).toMatchObject({ promotion_name: name });
  expect([activityKindOf(detail), activityStatusOf(detail)]).toEqual([kind, '8']);
});

test('a 满减 of which its own call says nothing is asked for with the other, and stays one', async () => {
  simulator.next({ path: PATHS.urlActOtherDetail, answer: { code: 0, status: 0, data: {} } });
  simulator.next({
    path: PATHS.urlActDetail,
    answer: { code: 0, status: 0, data: { name: '旧', info: { name: '新', promotion_type: 99 } } },
  });
  const activity = open('午市满减', '4');
  await activity.load();
  expect(activity.store.getState().data).toMatchObject({ name: '新', promotion_type: '4' });
});

test('what the row says stays when the rest cannot be read', async () => {
  simulator.next({ path: PATHS.urlActDetail, answer: { code: 1, msg: '系统繁忙' } });
  const activity = open('进店领券', '6');
  await activity.load();
  expect(told.mock.calls).toEqual([['系统繁忙']]);
  expect(activity.store.getState().data).toBeUndefined();
  expect(activity.row).toMatchObject({ promotion_type: '6' });
});

test('a promotion that was ended late does not close the page of another one', async () => {
  const first = open('进店领券', '6');
  const leave = first.start();
  registerAlertPresenter(({ title, message }) => told(title, message));
  const ending = first.abandon();
  leave();
  await ending;
  expect(promotionNamed('进店领券')?.isAbandoned).toBe(true);
  expect(told).toHaveBeenCalledWith('进店领券', '废弃成功');
  expect(onAbandoned).toHaveBeenCalledTimes(1);
  expect(onClose).not.toHaveBeenCalled();

  const second = open('午市满减', '4');
  second.start();
  await second.abandon();
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a promotion that is over already stays open, and says so', async () => {
  const activity = open('进店领券', '6');
  activity.start();
  const status = () => activityStatusOf(activity.store.getState().data ?? {});
  await activity.load();
  expect(status()).toBe('8');
  Object.assign(promotionNamed('进店领券') ?? {}, { isAbandoned: true });
  await activity.abandon();
  expect(told).toHaveBeenCalledWith('活动已结束，无需废除');
  expect(onClose).not.toHaveBeenCalled();
  await waitFor(() => expect(status()).toBe('9'));
});

test('a promotion that was ended, though the answer was lost, leaves the list', async () => {
  simulator.next({ path: PATHS.abandonShopActivityURL, lost: true });
  const activity = open('同学拼团', '12');
  activity.start();
  await activity.abandon();
  expect(onAbandoned).toHaveBeenCalledTimes(1);
  expect(told.mock.calls).toEqual([['废除成功']]);
});
