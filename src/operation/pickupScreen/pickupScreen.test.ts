import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { createPickupScreen } from './pickupScreen';

const simulator = useSimulator();
const tips: string[] = [];
beforeEach(async () => {
  tips.length = 0;
  registerAlertPresenter(({ title, message }) => void tips.push(`${title} ${message}`));
  await logInAs('13800138000');
});

test('a number is put on the screen and moved; what was refused stays typed', async () => {
  const screen = createPickupScreen();
  const codes = (status: 0 | 1) =>
    screen.lists[status].store.getState().items.map(({ orderCode }) => orderCode);

  screen.enter({ number: ' ' });
  expect(await screen.add()).toBe(false);
  screen.enter({ number: ' A7 ' });
  simulator.next({ path: PATHS.bigSAdd, answer: { code: 1, msg: '打印机离线' } });
  expect(await screen.add()).toBe(false);
  expect(screen.store.getState().number).toBe(' A7 ');
  expect(await screen.add()).toBe(true);
  expect(screen.store.getState().number).toBe('');
  await screen.lists[0].refresh();
  expect(codes(0)).toContain('A7');

  expect(await screen.change('A7', 1)).toBe(true);
  await screen.lists[0].refresh();
  expect(codes(0)).not.toContain('A7');
  expect(tips).toEqual(['提示 请输入取餐号', '提示 打印机离线', '成功 添加成功', '成功 操作成功']);
});

test.each([1, 3] as const)(
  'a number that was given the state %s is told as done, though no answer came',
  async (status) => {
    const screen = createPickupScreen();
    screen.enter({ number: 'A7' });
    await screen.add();
    simulator.next({ path: PATHS.bigSEdit, lost: true });
    expect(await screen.change('A7', status)).toBe(true);
    expect(tips.at(-1)).toBe('成功 操作成功');
  },
);

test('a late list never shows under another tab', async () => {
  const screen = createPickupScreen();
  const answer = (orderCode: string) => ({ code: 0, data: [{ orderCode }] });
  simulator.next({ path: PATHS.bigSList, delay: 40, answer: answer('late') });
  screen.select(0);
  await new Promise((resolve) => setTimeout(resolve, 10));
  simulator.next({ path: PATHS.bigSList, answer: answer('ready') });
  screen.select(1);
  await new Promise((resolve) => setTimeout(resolve, 80));
  expect(screen.lists[0].store.getState().items).toEqual([{ orderCode: 'late' }]);
  expect(screen.lists[1].store.getState().items).toEqual([{ orderCode: 'ready' }]);
});
