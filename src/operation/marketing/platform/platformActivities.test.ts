import { waitFor } from '@testing-library/react-native';
import { allAnswered, logInAs, useSimulator } from '../../../../test/simulator';
import { PATHS } from '../../../net/paths';
import { registerAlertPresenter } from '../../../ui/dialogs';
import { unbroken } from '../../../util/text';
import { createPlatformActivities } from './platformActivities';
import { platformPromotionLines } from './platformPromotionText';

const simulator = useSimulator();
const told = jest.fn();

beforeEach(async () => {
  jest.clearAllMocks();
  // Says yes to every question.
  registerAlertPresenter(({ message, buttons }) => {
    told(message);
    buttons.at(-1)?.onPress?.('');
  });
  await logInAs('13800138000');
});

async function openList() {
  const activities = createPlatformActivities();
  await activities.rows.reload();
  const names = () => activities.rows.store.getState().items.map((item) => item.promotion_name);
  const find = (name: string) => {
    const found = activities.rows.store
      .getState()
      .items.find((item) => item.promotion_name === name);
    if (!found) throw new Error(`${name} is not in the list.`);
    return found;
  };
  return { activities, names, find };
}

test('a promotion is joined, found among the joined ones, and left again', async () => {
  const { activities, names, find } = await openList();
  activities.open(find('超级午餐日'));
  await waitFor(() => expect(activities.detail.store.getState().data?.goods_list).toHaveLength(3));

  activities.join(activities.store.getState().opened);
  await waitFor(() => expect(told).toHaveBeenCalledWith('参加成功'));
  expect(activities.store.getState().opened.shop_confirm_status).toBe(2);
  await waitFor(() => expect(names()).not.toContain('超级午餐日'));

  activities.selectList('2');
  await waitFor(() => expect(names()).toContain('超级午餐日'));
  activities.leave(find('超级午餐日'));
  await waitFor(() => expect(names()).toEqual(['免配送费周末', '深夜食堂']));
});

test('the page of one promotion shows nothing of another, whatever comes late or not at all', async () => {
  const { activities, find } = await openList();
  const detail = () => activities.detail.store.getState();
  const lunch = find('超级午餐日');
  activities.open(lunch);
  await waitFor(() => expect(detail().data).toBeDefined());

  const [night = lunch] = activities.rows.store
    .getState()
    .items.filter(({ id }) => id !== lunch.id);
  simulator.next({ path: PATHS.promotionDetail, delay: 60 });
  simulator.next({ path: PATHS.promotionDetail, answer: { code: 1, msg: '' } });
  activities.open(lunch);
  await new Promise((resolve) => setTimeout(resolve, 20));
  activities.open(night);
  await allAnswered();
  expect(activities.store.getState().opened).toEqual(night);
  expect(detail().failure).toBeDefined();
  expect(detail().data).toBeUndefined();
});

test('a lost answer leaves the promotion as the service has it', async () => {
  const { activities, find } = await openList();
  const lunch = find('超级午餐日');
  activities.open(lunch);
  simulator.next({ path: PATHS.joinPromotion, lost: true });
  activities.join(lunch);
  await waitFor(() => expect(told).toHaveBeenCalledWith('参加成功'));
  simulator.next({ path: PATHS.shopCancel, lost: true });
  activities.leave(lunch);
  await waitFor(() => expect(told).toHaveBeenCalledWith('已取消参加'));
});

test('a refusal is heard and changes nothing', async () => {
  const { activities, find } = await openList();
  simulator.next({ path: PATHS.joinPromotion, answer: { code: 1, msg: '名额已满' } });
  simulator.next({ path: PATHS.promotionDetail, answer: { code: 1, msg: '' } });
  activities.open(find('超级午餐日'));
  await waitFor(() => expect(activities.detail.store.getState().failure).toBeDefined());
  activities.join(find('超级午餐日'));
  await waitFor(() => expect(told).toHaveBeenCalledWith('名额已满'));
  expect(activities.store.getState().opened).toEqual(find('超级午餐日'));
});

test('a promotion tells its times and rules as far as they are words', () => {
  const times = { begin_time: '2027-01-01 10:00', end_time: '2027-01-09 10:00' };
  const lines = (type: number, intro: string) =>
    platformPromotionLines({ can_cancel: false, ...times, type, intro });
  expect(lines(2, '{"tags":[]}')).toEqual([
    ['活动类型', '折扣促销'],
    ['开始时间', '2027-01-01 10:00:00'],
    ['结束时间', '2027-01-09 10:00:00'],
    ['活动说明', '暂无说明'],
  ]);
  expect(lines(8, '买券')).toEqual([
    ['活动类型', '优惠券包'],
    ['活动时间', ['2027-01-01 10:00', '2027-01-09 10:00'].map(unbroken).join('-')],
    ['券使用时间', '-'],
    ['活动说明', '买券'],
  ]);
});
