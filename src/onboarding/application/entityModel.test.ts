import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createEntityModel } from './entityModel';

const simulator = useSimulator();
const tips = useTips();
const onNext = jest.fn(async () => {});

beforeEach(() => onNext.mockClear());

function filled({ phone = '139 0013 9000', code = ' 123456 ', invite = '' } = {}) {
  const entity = createEntityModel({ defaultPhone: phone, onNext });
  entity.typeCode(code);
  entity.typeInvite(invite);
  return entity;
}

test.each([
  ['no phone', { phone: '' }, '请输入正确的11位手机号'],
  ['ten digits', { phone: '1390013900' }, '请输入正确的11位手机号'],
  ['a number that is no mobile', { phone: '23900139000' }, '请输入正确的11位手机号'],
  ['no code', { code: ' ' }, '请输入短信验证码'],
  ['an unknown invite code', { invite: 'abc' }, '邀请码不存在，请核对后重试'],
  [
    'an invite code for no school',
    { invite: 'xuexiao0' },
    '该邀请码暂无可选学校，请更换邀请码或留空后继续',
  ],
])('with %s nobody applies', async (_, typed, tip) => {
  const entity = filled(typed);
  await entity.submit();
  expect(tips()).toEqual([tip]);
  expect(onNext).not.toHaveBeenCalled();
  expect(entity.store.getState().isSubmitting).toBe(false);
});

test.each([
  ['none', ' ', {}],
  ['one for a single school', 'xuexiao1', { invite_code: 'XUEXIAO1', school_id: 3307 }],
])('the applicant goes on with the invite code: %s', async (_, invite, invitation) => {
  await filled({ invite }).submit();
  expect(onNext).toHaveBeenCalledWith({ phone: '13900139000', captcha: '123456', ...invitation });
});

test('of several schools one is chosen, and the code counts as it was then', async () => {
  const entity = filled({ invite: 'xuexiao3' });
  await entity.submit();
  const [, school] = entity.store.getState().schools ?? [];
  if (!school) throw new Error('There is no choice.');
  expect(onNext).not.toHaveBeenCalled();
  await entity.chooseSchool(school);
  expect(onNext).toHaveBeenCalledWith(expect.objectContaining({ school_id: 3312 }));
  expect(entity.store.getState().schools).toBeUndefined();
});

test('an answer about the invite code leads nowhere once the step was left', async () => {
  const entity = filled({ invite: 'xuexiao1' });
  const leave = entity.start();
  simulator.next({ path: PATHS.settleInviteResolve, delay: 10 });
  const submitting = entity.submit();
  leave();
  await submitting;
  expect(onNext).not.toHaveBeenCalled();
});

test('a mobile that is told only as its field is left gets its code', async () => {
  const entity = filled({ phone: '' });
  const leave = entity.start();
  const asking = entity.requestCode();
  entity.typePhone('13900139000');
  await asking;
  leave();
  expect(tips()).toEqual(['验证码已发送，请查收短信']);
});

test('a check code is asked for a mobile only', async () => {
  await filled({ phone: '' }).requestCode();
  await filled({ phone: '139' }).requestCode();
  expect(simulator.log).toEqual([]);
  const entity = filled();
  const leave = entity.start();
  await entity.requestCode();
  leave();
  expect(tips()).toEqual([
    '请先填写负责人手机号',
    '请输入正确的11位手机号',
    '验证码已发送，请查收短信',
  ]);
});
