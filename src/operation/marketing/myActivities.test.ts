import { waitFor } from '@testing-library/react-native';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { createMyActivities, type MyActivities } from './myActivities';

const simulator = useSimulator();
const told = jest.fn();
beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(({ message }) => told(message));
  await logInAs('13800138000');
});

const INTRO = { name: 'reduceIntro' } as const;
const allow = (data: boolean) =>
  simulator.next({ path: PATHS.existPromotion, answer: { code: 0, data } });

test('the service decides whether a 满减 may begin', async () => {
  const activities = createMyActivities();
  await activities.openIfAllowed('4', INTRO);
  expect(told).toHaveBeenCalledWith('暂不可创建该类活动');
  expect(activities.store.getState().layer).toBeUndefined();
  allow(true);
  allow(true);
  const asking = activities.openIfAllowed('4', INTRO);
  const secondTap = activities.openIfAllowed('4', INTRO);
  await Promise.all([asking, secondTap]);
  expect(activities.store.getState().layer).toBe(INTRO);
});

test.each([
  [true, 'to the list', (activities: MyActivities) => activities.showList()],
  [false, 'out of the panel', (activities: MyActivities) => activities.leave()],
])(
  'an answer (%j) to a merchant who has gone %s opens and says nothing',
  async (isAllowed, _, goOn) => {
    const activities = createMyActivities();
    allow(isAllowed);
    const asking = activities.openIfAllowed('4', INTRO);
    goOn(activities);
    await asking;
    expect(activities.store.getState().layer).toBeUndefined();
    expect(told).not.toHaveBeenCalled();
  },
);

test.each([
  ['周末拼团', '7'],
  ['同学拼团', '8'],
] as const)('the new promotion %s is shown where it stands', async (name, status) => {
  const promotion = promotionsOf(simulator.world.at()).find((each) => each.name === name);
  const activities = createMyActivities();
  const form = { name: 'groupForm' } as const;
  activities.open(form);
  const host = activities.hostOf(form);
  host.onViewCreatedActivity(String(promotion?.id), '12');
  host.onClose();

  const shownNames = () => activities.lists[status].store.getState().items.map((row) => row.name);
  await waitFor(() => expect(shownNames()).toContain(name));
  expect(activities.store.getState()).toMatchObject({
    page: 'list',
    status,
    layer: { name: 'detail', item: { promotion_id: String(promotion?.id) } },
  });
});

test('who left the form before the answer hears that the promotion was made', () => {
  const activities = createMyActivities();
  const form = { name: 'couponForm' } as const;
  activities.open(form);
  const host = activities.hostOf(form);
  host.onSuccess();
  expect(told).not.toHaveBeenCalled();
  host.onClose();
  host.onSuccess();
  expect(told.mock.calls).toEqual([['活动「店内领券」\n活动创建完成']]);
});

test('a promotion that was ended has left its list, and is found in the other', async () => {
  const activities = createMyActivities();
  activities.selectStatus('9');
  await waitFor(() => expect(activities.lists[9].store.getState().items).toHaveLength(5));
  activities.selectStatus('8');
  await waitFor(() => expect(activities.lists[8].store.getState().items).toHaveLength(5));

  const ended = promotionsOf(simulator.world.at()).find(({ name }) => name === '同学拼团');
  Object.assign(ended ?? {}, { isAbandoned: true });
  await activities.refresh();
  expect(activities.lists[8].store.getState().items).toHaveLength(4);
  activities.selectStatus('9');
  await waitFor(() => expect(activities.lists[9].store.getState().items).toHaveLength(6));
});
