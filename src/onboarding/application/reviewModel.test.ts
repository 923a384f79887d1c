import { steerReview } from '../../../simulator/application/review';
import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { getToken } from '../../session/session';
import { createReviewModel } from './reviewModel';

const simulator = useSimulator();
const tips = useTips();
const AT_REVIEW = { settleMp: '13800138013', settleApplicationId: 7104 };
let stop: (() => void) | undefined;

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
});
afterEach(() => {
  stop?.();
  jest.useRealTimers();
});

function open(inputs: Parameters<typeof createReviewModel>[0] = AT_REVIEW) {
  const review = createReviewModel(inputs);
  stop = review.start();
  return { ...review, phase: () => review.store.getState().phase };
}

/** Lets answers come in, second by second. */
async function pass(seconds: number) {
  for (let tenth = 0; tenth < seconds * 10; tenth += 1) {
    for (let turn = 0; turn < 20; turn += 1) await new Promise((next) => setImmediate(next));
    jest.advanceTimersByTime(100);
  }
  for (let turn = 0; turn < 20; turn += 1) await new Promise((next) => setImmediate(next));
}

const calls = (path: string) => simulator.log.filter((call) => call.path === path).length;

test('a pass waits until every line of the checklist was seen', async () => {
  const review = open();
  await pass(3.5);
  expect(review.store.getState()).toMatchObject({ phase: 'reviewing', line: 3 });
  await pass(1);
  expect(review.phase()).toBe('pass');
  expect(await getToken()).toBeTruthy();
});

test('a refusal shows at once, with its reasons', async () => {
  const reasons = ['许可证已过期', '门头照模糊'];
  steerReview(simulator.world, { reasons });
  const review = open({ ...AT_REVIEW, settleApplicationId: null });
  await pass(0.5);
  expect(review.store.getState()).toMatchObject({ phase: 'fail', reasons });
  expect(tips()).toEqual(['许可证已过期\n门头照模糊']);
});

test.each([
  [{ can_pass: false, reasons: ['营业执照已过期'] }, { stage: 4 }, 'fail'],
  [{ can_pass: true, token: 'new' }, { stage: 3, audit_status: 2, reason: '照片模糊' }, 'pass'],
])(
  '%j counts more than an application that is read as it was before',
  async (told, read, phase) => {
    simulator.next({ path: PATHS.settleAudit, answer: { code: 0, data: told } });
    simulator.next({ path: PATHS.settleInfo, times: 6, answer: { code: 0, data: read } });
    const review = open();
    await pass(5);
    expect(review.phase()).toBe(phase);
  },
);

test('a busy service has given no verdict, and the last line lasts until then', async () => {
  simulator.next({ path: PATHS.settleAudit, answer: { code: 1, msg: '系统繁忙\n请稍后再试' } });
  const review = open();
  await pass(4.9);
  expect(review.store.getState()).toMatchObject({ phase: 'reviewing', line: 3 });
  await pass(1);
  const reasons = ['系统繁忙', '请稍后再试'];
  expect(review.store.getState()).toMatchObject({ phase: 'unknown', reasons });
  expect(tips()).toEqual([]);
});

test('a refusal without a reason claims none', async () => {
  simulator.next({ path: PATHS.settleAudit, cut: true });
  simulator.next({ path: PATHS.settleInfo, answer: { code: 0, data: { can_pass: false } } });
  const review = open();
  await pass(0.5);
  expect(review.store.getState().reasons).toEqual(['请修改资料后重新提交']);
});

test('lost answers are no verdict: the merchant looks again, and nothing is handed in twice', async () => {
  simulator.next({ path: PATHS.settleAudit, lost: true });
  simulator.next({ path: PATHS.settleInfo, cut: true, times: 6 });
  const review = open();
  await pass(6);
  expect(review.phase()).toBe('unknown');
  expect(calls(PATHS.settleAudit)).toBe(1);
  expect(tips()).toEqual([]);

  steerReview(simulator.world, { mobile: AT_REVIEW.settleMp, reasons: ['照片模糊'] });
  void review.lookAgain();
  await pass(0.5);
  expect(review.store.getState()).toMatchObject({ phase: 'fail', reasons: ['照片模糊'] });
  expect(calls(PATHS.settleAudit)).toBe(1);
});

test.each([
  ['at once', 0],
  ['as soon as the platform answers', 6],
])('an application that never arrived is handed in again %s', async (_, cutReads) => {
  simulator.next({ path: PATHS.settleAudit, cut: true });
  if (cutReads) simulator.next({ path: PATHS.settleInfo, cut: true, times: cutReads });
  const review = open();
  await pass(6);
  expect(review.phase()).toBe('unknown');
  void review.lookAgain();
  await pass(6);
  expect(review.phase()).toBe('pass');
});

test.each([
  [{ can_pass: '0', reasons: ['照片模糊'] }, 'fail'],
  [{}, 'unknown'],
])('who hears %j, and nothing more, has not passed', async (data, phase) => {
  simulator.next({ path: PATHS.settleAudit, answer: { code: 0, data } });
  const review = open();
  await pass(6);
  expect(review.phase()).toBe(phase);
  expect(await getToken()).toBeUndefined();
});

test('who passed is logged in although the answer was lost', async () => {
  simulator.next({ path: PATHS.settleAudit, lost: true });
  const review = open();
  await pass(5);
  expect(review.phase()).toBe('pass');
  expect(await getToken()).toBeTruthy();
});

test('who passed before sees it at once', async () => {
  const review = open({ settleMp: '13800138014', settleApplicationId: 7105 });
  await pass(0.2);
  expect(review.phase()).toBe('pass');
});

test.each([
  [
    'a mobile',
    { settleMp: '123', settleApplicationId: 7 },
    '无法发起智能审核，请返回检查手机号是否已保存',
  ],
  [
    'an application',
    { settleMp: '13900139000', settleApplicationId: null },
    '未获取到入驻申请 id，请先重新提交资质保存',
  ],
])('without %s nothing is handed in', async (_, inputs, reason) => {
  const review = open(inputs);
  await pass(0.2);
  expect(review.store.getState()).toMatchObject({ phase: 'fail', reasons: [reason] });
  expect(calls(PATHS.settleAudit)).toBe(0);
});
