import { render, screen, waitFor } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { bigSAdd, bigSEdit } from '../../api/pickupScreen/pickupScreen';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { ChangeNumberDialog } from './ChangeNumberDialog';
import { createPickupScreen } from './pickupScreen';

const simulator = useSimulator();
const tips: string[] = [];
beforeEach(async () => {
  tips.length = 0;
  registerAlertPresenter(({ title, message }) => void tips.push(`${title} ${message}`));
  await logInAs('13800138000');
});

test('a number is put on the screen and moved; what was refused stays typed', async () => {
  const model = createPickupScreen();
  const codes = (status: 0 | 1) =>
    model.lists[status].store.getState().items.map(({ orderCode }) => orderCode);

  model.enter({ number: ' ' });
  expect(await model.add()).toBe(false);
  model.enter({ number: ' A7 ' });
  simulator.next({ path: PATHS.bigSAdd, answer: { code: 1, msg: '打印机离线' } });
  expect(await model.add()).toBe(false);
  expect(model.store.getState().number).toBe(' A7 ');
  expect(await model.add()).toBe(true);
  expect(model.store.getState().number).toBe('');
  await model.lists[0].loadFromTop();
  expect(codes(0)).toContain('A7');

  expect(await model.change('A7', 1)).toBe(true);
  await model.lists[0].loadFromTop();
  expect(codes(0)).not.toContain('A7');
  expect(tips).toEqual(['提示 请输入取餐号', '提示 打印机离线', '成功 添加成功', '成功 操作成功']);
});

test.each([1, 3] as const)(
  'a number that was given the state %s is told as done, though no answer came',
  async (status) => {
    const model = createPickupScreen();
    model.enter({ number: 'A7' });
    await model.add();
    simulator.next({ path: PATHS.bigSEdit, lost: true });
    expect(await model.change('A7', status)).toBe(true);
    expect(tips.at(-1)).toBe('成功 操作成功');
  },
);

test('an order of the same number is not taken for one that was entered by hand', async () => {
  const model = createPickupScreen();
  await model.reload();
  model.enter({ number: model.lists[0].store.getState().items[0]?.orderCode });
  simulator.next({ path: PATHS.bigSAdd, cut: true });
  expect(await model.add()).toBe(false);
});

test('a late list never shows under another tab', async () => {
  const model = createPickupScreen();
  const answer = (orderCode: string) => ({ code: 0, data: [{ orderCode }] });
  simulator.next({ path: PATHS.bigSList, delay: 40, answer: answer('late') });
  model.select(0);
  await new Promise((resolve) => setTimeout(resolve, 10));
  simulator.next({ path: PATHS.bigSList, answer: answer('ready') });
  model.select(1);
  await allAnswered();
  expect(model.lists[0].store.getState().items).toEqual([{ orderCode: 'late' }]);
  expect(model.lists[1].store.getState().items).toEqual([{ orderCode: 'ready' }]);
});

test('a number that a colleague has handed over meanwhile is not taken back by a press on 确定', async () => {
  const model = createPickupScreen();
  await bigSAdd('A7', 0);
  await model.reload();
  await bigSEdit('A7', 2);
  const onClose = jest.fn();
  render(<ChangeNumberDialog model={model} code="A7" onClose={onClose} />);
  await waitFor(() => expect(screen.getByRole('radio', { name: /已取餐/ })).toBeChecked());
  press('确定修改状态');
  expect(onClose).toHaveBeenCalled();
  expect(await model.statusOf('A7')).toBe(2);
});
