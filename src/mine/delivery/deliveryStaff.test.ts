import { deliveryStaffOf } from '../../../simulator/shops/deliveryStaff';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createStaffForm, createStaffList, memberToEdit } from './deliveryStaff';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

async function opened() {
  const staff = createStaffList();
  await staff.loadFromTop();
  return staff;
}

test('somebody new is stored once, also when the answer is lost', async () => {
  const staff = await opened();
  const form = createStaffForm(staff);
  const onSaved = jest.fn();
  const typed = [
    {},
    { deliveryFee: '4' },
    { deliveryName: ' 赵敏 ' },
    { deliveryTel: '1390013900' },
    { deliveryTel: '13900139009' },
  ];
  simulator.next({ path: PATHS.deliveryAdd, lost: true });
  for (const part of typed) {
    form.change(part);
    await form.save(onSaved);
  }
  expect(tips()).toEqual([
    '请输入薪酬',
    '请输入姓名',
    '请输入手机号',
    '请输入正确的手机号',
    '保存成功',
  ]);
  expect(onSaved).toHaveBeenCalledTimes(1);
  await staff.reload();
  expect(staff.store.getState().items.map(({ deliveryName }) => deliveryName)).toEqual([
    '王小军',
    '李雪',
    '赵敏',
  ]);
});

test('who corrects a pay after a lost answer pays that, and no list holds up the first press', async () => {
  const staff = await opened();
  const form = createStaffForm(staff);
  form.change({ deliveryName: '赵敏', deliveryTel: '13900139009', deliveryFee: '40' });
  simulator.next({ path: PATHS.deliveryAdd, lost: true });
  // Neither the look after it nor the list that is brought up to date has an answer.
  simulator.next({ path: PATHS.deliveryList, times: 2, cut: true });
  await form.save(jest.fn());
  expect(tips()).toEqual([expect.stringContaining('无法确认')]);
  form.change({ deliveryFee: '4' });
  const onSaved = jest.fn();
  await form.save(onSaved);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(deliveryStaffOf(simulator.world.at()).slice(2)).toEqual([
    expect.objectContaining({ deliveryTel: '13900139009', deliveryFee: '4' }),
  ]);
});

test('who adds somebody else after a lost answer overwrites nobody', async () => {
  const staff = await opened();
  const form = createStaffForm(staff);
  form.change({ deliveryName: '赵敏', deliveryTel: '13900139009', deliveryFee: '4' });
  simulator.next({ path: PATHS.deliveryAdd, lost: true });
  simulator.next({ path: PATHS.deliveryList, times: 2, cut: true });
  await form.save(jest.fn());
  form.change({ deliveryName: '孙立', deliveryTel: '13900139010' });
  await form.save(jest.fn());
  expect(
    deliveryStaffOf(simulator.world.at())
      .slice(2)
      .map(({ deliveryName }) => deliveryName),
  ).toEqual(['赵敏', '孙立']);
});

test('a pay and a mobile are read as thumbs and the clipboard write them', async () => {
  const form = createStaffForm(await opened());
  form.change({ deliveryName: '赵敏', deliveryTel: '+86 139 0013 9009', deliveryFee: 'abc' });
  await form.save(jest.fn());
  form.change({ deliveryFee: '４。5' });
  await form.save(jest.fn());
  expect(tips()).toEqual(['薪酬请填数字', '保存成功']);
  expect(deliveryStaffOf(simulator.world.at())[2]).toMatchObject({
    deliveryTel: '13900139009',
    deliveryFee: '4.5',
  });
});

test('25 for an hour never become 25 for an order, though another phone changes the pay, too', async () => {
  const staff = await opened();
  const [, byHour] = staff.store.getState().items;
  const form = createStaffForm(staff, byHour);
  form.change({ deliveryFee: '25' });
  const [, stored] = deliveryStaffOf(simulator.world.at());
  Object.assign(stored ?? {}, { deliveryFee: '3.50', calculateType: '0' });
  await form.save(jest.fn());
  expect(stored).toMatchObject({ deliveryFee: '25', calculateType: '1' });
});

test('a changed pay shows at once, with the day from which it holds', async () => {
  const staff = await opened();
  const [, member] = staff.store.getState().items;
  const form = createStaffForm(staff, member);
  expect(form.store.getState().calculateType).toBe('1');
  form.change({ deliveryFee: '25' });
  simulator.next({ path: PATHS.deliveryModify, answer: { code: 1, msg: '薪酬过高' } });
  await form.save(jest.fn());
  await form.save(jest.fn());
  expect(tips()).toEqual(['薪酬过高', '保存成功，新的薪酬将于次日0点生效']);
  expect(staff.store.getState().items[1]?.deliveryFee).toBe('25');
  expect(deliveryStaffOf(simulator.world.at())[1]).toMatchObject({
    deliveryFee: '25',
    cooperationStatus: '1',
  });
});

test('who opens a member that was deleted on another phone reads who it was, back on the list', async () => {
  const staff = await opened();
  const [member = {}] = staff.store.getState().items;
  deliveryStaffOf(simulator.world.at()).shift();
  const onBack = jest.fn();
  await memberToEdit(staff, member, onBack);
  expect(onBack).toHaveBeenCalledTimes(1);
  expect(tips()).toEqual([`配送人员「${member.deliveryName}」已被删除`]);
});
