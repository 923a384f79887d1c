import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setShopId } from '../../session/session';
import {
  buildKuaiqianProgressFromSettleOpenProgress,
  readKuaiqianProgress,
} from './kuaiqianProgress';

const simulator = useSimulator();

test("the progress of the merchant's other shop is not shown as this one's", async () => {
  await logInAs('13800138000');
  expect((await readKuaiqianProgress()).data?.card?.shopName).toBeTruthy();

  const [, otherShop] = simulator.world.accounts[0]?.shopIds ?? [];
  await setShopId(otherShop);
  expect(await readKuaiqianProgress()).toMatchObject({ success: false });
  expect(simulator.log.at(-1)?.path).toBe(PATHS.settleOpenProgress);
});

test.each([
  [
    { status: '1', fail_reason: '旧' },
    { passed: true, statusLabel: '审核通过', failReason: '' },
  ],
  [
    { status: 2, fail_reason: '照片模糊' },
    { statusLabel: '未通过', failReason: '照片模糊' },
  ],
  [{ status_text: ' 审核中 ' }, { passed: false, statusLabel: '审核中', title: '结算管理' }],
])('the task %j says where the application stands', (task, card) => {
  const tasks = [null, { task_key: 'apply' }, { task_key: ' settle ', ...task }];
  expect(buildKuaiqianProgressFromSettleOpenProgress({ tasks })).toMatchObject(card);
});

test.each([[[]], [{ tasks: {} }], [{ tasks: [{ task_key: 'goods' }] }]])(
  '%j says nothing about it',
  (progress) => expect(buildKuaiqianProgressFromSettleOpenProgress(progress)).toBeUndefined(),
);
