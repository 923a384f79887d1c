import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  isAlreadyApprovedMessage,
  isSettleAuditAccountAlreadyApprovedMessage,
  parseMerchantSettleAuditStatusFromPayload,
  parseSettleAuditOutcome,
} from './auditAnswer';
import { loadSettleAuditOutcomeFromInfo } from './auditPoll';

const simulator = useSimulator();

test.each([
  [{ audit_status: ' 2 ' }, 2],
  [{ auditStatus: 2.9 }, 2],
  [{ audit_status: 3 }, null],
  [{ data: { bean: { audit_status: 1 } } }, 1],
  [{ data: 'text', bean: { audit_status: 1 } }, null],
])('the status of %j is %p', (payload, status) => {
  expect(parseMerchantSettleAuditStatusFromPayload(payload)).toBe(status);
});

type Verdict = [payload: unknown, passed: boolean, reasons: string[]];

test.each<Verdict>([
  [{ audit_status: 1, can_pass: false }, true, []],
  [{ audit_status: 2, can_pass: true, objection: ' 模糊 ' }, false, ['模糊']],
  [{ can_pass: false, reasons: [' 缺照片 ', null, ''] }, false, ['缺照片']],
  ...['0', 0, 'false', null, ''].map((can_pass): Verdict => [{ can_pass }, false, []]),
  ...['1', 1, 'true', true].map((can_pass): Verdict => [{ can_pass }, true, []]),
  [undefined, false, []],
])('the verdict in %j', (payload, passed, reasons) => {
  expect(parseSettleAuditOutcome(payload)).toEqual({ passed, reasons });
});

test('an account that was approved before is known by the message', () => {
  expect(isSettleAuditAccountAlreadyApprovedMessage('提示：该账号已审核通过，请登录')).toBe(true);
  expect(isSettleAuditAccountAlreadyApprovedMessage('账号已审核通过')).toBe(false);
  expect(isAlreadyApprovedMessage('您已入驻审核通过')).toBe(true);
  expect(isAlreadyApprovedMessage('审核通过，请勿重复提交')).toBe(true);
  expect(isAlreadyApprovedMessage('审核通过')).toBe(false);
});

describe('waiting for the verdict', () => {
  const path = PATHS.settleInfo;

  beforeEach(() => {
    const { setTimeout } = globalThis;
    const waitNoSecond = (task: () => void, ms: number) => setTimeout(task, ms === 1000 ? 0 : ms);
    jest.spyOn(globalThis, 'setTimeout').mockImplementation(waitNoSecond as never);
  });
  afterEach(() => jest.restoreAllMocks());

  test('ends undecided after six reads', async () => {
    expect(await loadSettleAuditOutcomeFromInfo('13800138013')).toMatchObject({ resolved: false });
    expect(simulator.log).toHaveLength(6);
    const waits = jest.mocked(setTimeout).mock.calls.filter(([, time]) => time === 1000);
    expect(waits).toHaveLength(5);
  });

  test('ends with the first read that has one', async () => {
    simulator.next({ path, answer: { code: 0, data: {} } });
    expect(await loadSettleAuditOutcomeFromInfo('13800138016')).toEqual({
      resolved: true,
      passed: false,
      reasons: [expect.stringContaining('许可证')],
    });
    expect(simulator.log).toHaveLength(2);
  });

  test('goes on after a failed read: it says nothing of the verdict', async () => {
    simulator.next({ path, cut: true });
    expect(await loadSettleAuditOutcomeFromInfo('13800138014')).toMatchObject({
      resolved: true,
      passed: true,
    });
  });
});
