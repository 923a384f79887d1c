import { render, screen, waitFor } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../../../test/simulator';
import { useTips } from '../../../../test/tips';
import { PATHS } from '../../../net/paths';
import { PlatformDetailPage } from './PlatformDetailPage';
import { createPlatformActivities } from './platformActivities';

const simulator = useSimulator();
useTips();
beforeEach(() => logInAs('13800138000'));

test.each([
  ['are there', undefined, true],
  ['were refused', { code: 1, msg: '系统繁忙' }, false],
  ['are empty', { code: 0, data: {} }, false],
])('a promotion can be agreed to only where its terms %s', async (_, answer, isOffered) => {
  const activities = createPlatformActivities();
  await activities.rows.reload();
  const [promotion] = activities.rows.store.getState().items;
  if (answer) simulator.next({ path: PATHS.promotionDetail, answer });
  activities.open(promotion ?? { can_cancel: false });
  const page = { name: 'detail' } as const;
  render(<PlatformDetailPage model={activities} page={page} panel={{} as never} />);
  await waitFor(() => expect(activities.detail.store.getState().isLoading).toBe(false));
  expect(screen.queryByText('确认参加该活动') !== null).toBe(isOffered);
});
