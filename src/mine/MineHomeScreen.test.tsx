import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { shopChanged } from '../session/appEvents';
import { navigation, prepareNavigateToMinePage } from '../session/navigationBus';
import { getShopId } from '../session/session';
import { Place } from '../ui/Place';
import { MineHomeScreen } from './MineHomeScreen';

const simulator = useSimulator();

async function openAs(mobile: string) {
  await logInAs(mobile);
  shopChanged.emit();
  render(
    <Place>
      <MineHomeScreen onLogout={jest.fn()} />
    </Place>,
  );
  await screen.findByText(mobile);
}

function follow(page: string) {
  prepareNavigateToMinePage(page);
  act(() => navigation.emit('mine'));
}

/** Of the page that is shown. */
const title = () => screen.getAllByRole('header')[0]?.props.children;

test.each([
  ['13800138000', ['我的收款账户', '合作费用与sass推广', '我的合作协议'], ['守苑人打款明细']],
  ['13800138001', ['意见反馈'], ['我的收款账户', '切换店铺', '分享店铺']],
  ['13800138002', ['守苑人打款明细', '支付宝账号'], ['我的收款账户', '分享店铺']],
])('%s sees the pages of their kind of account', async (mobile, shown, missing) => {
  await openAs(mobile);
  for (const name of shown) expect(screen.getByRole('button', { name })).toBeOnTheScreen();
  for (const name of missing) expect(screen.queryByRole('button', { name })).toBeNull();
});

test('a link opens its page over what is open, once, and back leads to what lay below', async () => {
  await openAs('13800138000');
  await press('设置');
  follow('打印设置');
  follow('打印设置');
  await screen.findByRole('header', { name: '打印设置' });
  expect(title()).toBe('打印设置');
  await press('返回');
  expect(title()).toBe('软件设置');
  follow('新版页面');
  expect(title()).toBe('新版页面');
  await press('返回');
  await press('返回');
  expect(screen.getByText('店铺管理')).toBeOnTheScreen();
});

test('who closes 我的店铺 before the other shop is open stays in theirs', async () => {
  await openAs('13800138000');
  press('切换店铺');
  const enter = await screen.findByRole('button', { name: /^进入店铺/ });
  simulator.next({ path: PATHS.accountInfo, delay: 100 });
  fireEvent.press(enter);
  fireEvent.press(screen.getAllByRole('button', { name: '关闭' })[0] as never);
  await act(allAnswered);
  expect(await getShopId()).toBe(String(simulator.world.shops[0]?.id));
  expect(screen.queryByText('我的店铺')).toBeNull();
});
