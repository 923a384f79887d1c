import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { person } from '../../session/person';
import { getAccountId, getShopId, getToken, setShopId } from '../../session/session';
import { logInAccepted } from './acceptedLogin';
import { persistMerchantSessionFromSettleAuditData, postMerchantSettleAudit } from './audit';

const simulator = useSimulator();
const IN_REVIEW = { mp: ' 13800138013 ', id: 7104 };
const PASSED = { mp: '13800138014', id: 7105 };

test('who passes is logged in, and nothing is built anew for it', async () => {
  const announced = jest.fn();
  const stopListening = shopChanged.listen(announced);
  expect(await postMerchantSettleAudit(IN_REVIEW)).toMatchObject({
    success: true,
    auditReasons: [],
  });
  stopListening();
  const account = simulator.world.accountOf('13800138013');
  expect(await getToken()).toBeTruthy();
  expect(await getShopId()).toBe(String(account?.shopIds[0]));
  expect(await getAccountId()).toBe(String(account?.id));
  expect(announced).not.toHaveBeenCalled();
});

test('who passed before gets the login from the refusal', async () => {
  expect(await postMerchantSettleAudit(PASSED)).toMatchObject({
    success: true,
    accountAlreadyAudited: true,
  });
  expect(await getToken()).toBeTruthy();
  expect(await getShopId()).toBe('1068604');
});

test('an owner who applies for one more shop stays in the one that is open', async () => {
  await logInAs('13800138000');
  await setShopId('1068232');
  const id = simulator.world.accountOf('13800138000')?.id ?? 0;
  expect(await postMerchantSettleAudit({ mp: '13800138000', id })).toMatchObject({ success: true });
  expect(await getShopId()).toBe('1068232');
  // Nor does a login that names no account lead elsewhere.
  simulator.next({
    path: PATHS.settleAudit,
    answer: { code: 0, data: { token: await getToken() } },
  });
  await postMerchantSettleAudit({ mp: '13800138000', id });
  expect(await getShopId()).toBe('1068232');
});

test('the login of another applicant brings the shop of that one', async () => {
  await logInAs('13800138001');
  await postMerchantSettleAudit(PASSED);
  expect(await getShopId()).toBe('1068604');
});

test('who is given a login was accepted, also where the answer says nothing else', async () => {
  simulator.next({ path: PATHS.settleAudit, answer: { code: 0, data: { token: 'given' } } });
  expect(await postMerchantSettleAudit(IN_REVIEW)).toMatchObject({ success: true });
  expect(await getToken()).toBe('given');
});

test.each([
  [{ can_pass: false, reasons: ['缺照片', '已过期'] }, ['缺照片', '已过期'], '缺照片\n已过期'],
  [{ audit_status: 2 }, [], '智能审核未通过，请按提示修改资料后重新提交'],
])('the refusal %j says why', async (data, auditReasons, message) => {
  simulator.next({ path: PATHS.settleAudit, answer: { code: 0, data } });
  expect(await postMerchantSettleAudit(IN_REVIEW)).toEqual({
    success: false,
    message,
    auditReasons,
  });
  expect(await getToken()).toBeUndefined();
});

test.each([
  ['the review', () => postMerchantSettleAudit(PASSED)],
  ['the question before it', () => logInAccepted(PASSED.mp)],
])('a login is not stored where somebody else began to log in during %s', async (_, logIn) => {
  const answer = logIn();
  person.take();
  await answer;
  expect(await getToken()).toBeUndefined();
});

test('the login stands together, wherever in the answer that is', async () => {
  const payload = { token: ' ', shop_id: 1, data: { access_token: 'abc', supplierId: 2 } };
  expect(await persistMerchantSessionFromSettleAuditData('13800138013', payload)).toEqual({
    tokenSaved: true,
  });
  expect(await getToken()).toBe('abc');
  expect(await getShopId()).toBe('2');
});

test('an answer without a login asks for nothing more', async () => {
  expect(await persistMerchantSessionFromSettleAuditData('13800138013', { id: 7 })).toEqual({
    tokenSaved: false,
  });
  expect(simulator.log).toEqual([]);
});
