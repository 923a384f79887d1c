import { mapSettleOpenProgressToLocalSnapshot, type SettleOpenProgress } from './openingProgress';

test('a milestone is reached when any of its tasks is done', () => {
  const progress = {
    tasks: [
      { task_key: 'goods', status: 0 },
      { task_key: 'goods', status: 1 },
      { task_key: 'settle', status: '1' },
      { task_key: 'delivery', status: 2 },
      { task_key: 'Apply', status: 1 },
      null,
    ],
  } as unknown as SettleOpenProgress;
  expect(mapSettleOpenProgressToLocalSnapshot(progress)).toEqual({
    settleMaterials: false,
    storeDecoration: false,
    goods: true,
    settlement: true,
    delivery: false,
  });
});
