/*
 * Tests the model of the activities against the simulated service: who may begin a promotion,
 * where a merchant lands after making one, and how the lists follow when one is ended. The pages
 * are real ones from `createPages`, so a test can check what stands open, and alerts end up in
 * `told` instead of on a screen. Numbers such as 5 rows come from the simulated shop of the
 * account that logs in before each test.
 */
import { waitFor } from '@testing-library/react-native';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { createPages } from '../../ui/pages';
import { type ActivityPage, createMyActivities } from './myActivities';

const simulator = useSimulator();
/**
 * Called with the message first and the title second, so an empty second argument means an alert
 * without a title.
 */
const told = jest.fn();
beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(({ message, title }) => told(message, title));
  await logInAs('13800138000');
});

/**
 * Sets the answer for the next question alone. Without it the simulator decides for itself, and in
 * the first test that is a refusal.
 */
const allow = (data: boolean) =>
  simulator.next({ path: PATHS.existPromotion, answer: { code: 0, data } });

/** The panel with a page open, and the way on from there. */
function openAt(page: ActivityPage) {
  const pages = createPages<ActivityPage>({ name: 'main' });
  pages.open(page);
  const way = pages.store.getState().at(-1)?.way;
  if (!way) throw new Error('No page is open.');
  const shown = () => pages.store.getState().map((each) => each.page);
  return { activities: createMyActivities(), way, shown };
}

test('the service decides whether a 满减 may begin', async () => {
  const { activities, way } = openAt({ name: 'main' });
  expect(await activities.mayBegin('4', way)).toBe(false);
  expect(told).toHaveBeenCalledWith('暂不可创建该类活动', '');
  allow(true);
  expect(await activities.mayBegin('4', way)).toBe(true);
});

// A yes that comes too late must not open anything, and a no that comes too late must not be told,
// so both answers occur here.
test.each<[boolean, string, (panel: ReturnType<typeof openAt>) => void]>([
  [true, 'to the list', ({ activities }) => activities.showList()],
  [false, 'out of the panel', ({ activities }) => activities.leave()],
  [false, 'to another kind', ({ way }) => way.open({ name: 'groupIntro' })],
])(
  'an answer (%j) to a merchant who has gone %s opens and says nothing',
  async (isAllowed, _, goOn) => {
    // The question is sent but not awaited until `goOn` has run, because the merchant has to leave
    // while the answer is still on its way.
    const panel = openAt({ name: 'main' });
    allow(isAllowed);
    const asking = panel.activities.mayBegin('4', panel.way);
    goOn(panel);
    expect(await asking).toBe(false);
    expect(told).not.toHaveBeenCalled();
  },
);

test.each([
  ['周末拼团', '7'],
  ['同学拼团', '8'],
] as const)('the new promotion %s is shown where it stands', async (name, status) => {
  // The model gets just an id and a type below, so it has to find out by itself that the status is
  // '7' for the one and '8' for the other.
  const promotion = promotionsOf(simulator.world.at()).find((each) => each.name === name);
  const { activities, way, shown } = openAt({ name: 'groupForm' });
  const host = activities.hostOf(way);
  // The form's close comes after the detail has taken its place, and must not close that detail
  // too. The pages expected at the end are `main` and `detail`.
  host.onViewCreatedActivity(String(promotion?.id), '12');
  host.onClose();

  const shownNames = () => activities.lists[status].store.getState().items.map((row) => row.name);
  await waitFor(() => expect(shownNames()).toContain(name));
  expect(activities.store.getState()).toEqual({ page: 'list', status });
  expect(shown()).toEqual([
    { name: 'main' },
    { name: 'detail', item: { promotion_id: String(promotion?.id), promotion_type: '12' } },
  ]);
});

test('who left the form before the answer hears that the promotion was made', () => {
  // With the form still open the model stays silent about the success. Once `onClose` has run, the
  // same call has to raise the alert.
  const { activities, way } = openAt({ name: 'couponForm' });
  const host = activities.hostOf(way);
  host.onSuccess('活动「店内领券」');
  expect(told).not.toHaveBeenCalled();
  host.onClose();
  host.onSuccess('活动「店内领券」');
  expect(told.mock.calls).toEqual([['活动创建完成', '活动「店内领券」']]);
});

test('a promotion that was ended has left its list, and is found in the other', async () => {
  const activities = createMyActivities();
  activities.selectStatus('9');
  await waitFor(() => expect(activities.lists[9].store.getState().items).toHaveLength(5));
  activities.selectStatus('8');
  await waitFor(() => expect(activities.lists[8].store.getState().items).toHaveLength(5));

  const ended = promotionsOf(simulator.world.at()).find(({ name }) => name === '同学拼团');
  // Ends the promotion in the simulated world alone, so the lists that were read before still have
  // the old state.
  Object.assign(ended ?? {}, { isAbandoned: true });
  simulator.next({ path: PATHS.shopActivityListURL, cut: true });
  // The count is checked right after this call, without waiting. The fall from 5 to 4 thus comes
  // from taking the row out, not from a new read.
  activities.takeOut(String(ended?.id));
  expect(activities.lists[8].store.getState().items).toHaveLength(4);
  // This list was read with 5 rows at the start, so 6 can appear only if it is read again.
  activities.selectStatus('9');
  await waitFor(() => expect(activities.lists[9].store.getState().items).toHaveLength(6));
});
