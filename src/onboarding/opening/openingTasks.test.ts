import type { SettleOpenProgress } from '../../api/application/openingProgress';
import { figuresOf, nextLabelOf, tasksOf } from './openingTasks';

const LOCAL = {
  settleMaterials: true,
  storeDecoration: true,
  goods: false,
  settlement: false,
  delivery: false,
  onboardingHubDismissed: false,
};
const task = (task_key: string, status: number) => ({ task_key, status }) as never;

test.each<[why: string, service: object | undefined, figures: [number, number], next: string]>([
  [
    'the platform has counted',
    {
      tasks: [task('apply', 1), task('decorate', 1), task('goods', 0)],
      ...{ overall_percent: 99.6, completed_count: 2, remaining_count: 3 },
    },
    [100, 3],
    '继续完善 · 上架第一个商品 →',
  ],
  [
    'it lists the tasks, and has not counted',
    { tasks: [task('apply', 1), task('decorate', 0), task('hygiene', 0)] },
    [50, 1],
    '继续完善 · 店铺装修 →',
  ],
  ['it knows other tasks only', { tasks: [task('hygiene', 0)] }, [0, 0], '进入首页'],
  [
    'it has counted, but lists nothing',
    { overall_percent: '40', remaining_count: 0, completed_count: '2' },
    [40, 3],
    '继续完善 · 上架第一个商品 →',
  ],
  ['all is done', { tasks: [task('settle', 1)], completed_count: 5 }, [100, 0], '进入首页'],
  ['only this phone knows', undefined, [40, 3], '继续完善 · 上架第一个商品 →'],
])('what the hub says when %s', (_, service, [percent, left], next) => {
  const progress = { service: service as SettleOpenProgress, local: LOCAL };
  expect(figuresOf(progress)).toEqual({ percent, left });
  expect(nextLabelOf(tasksOf(progress).find(({ isDone }) => !isDone))).toBe(next);
});

test('what this phone knows says of each task what is left, or that it is done', () => {
  const told = (local: typeof LOCAL) => tasksOf({ service: undefined, local }).at(-1)?.desc;
  expect(told(LOCAL)).toBe('配置抢单群/收单点，订单才有人送');
  expect(told({ ...LOCAL, delivery: true })).toBe('配送范围与人员已配置');
});
