import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { navigation } from '../../session/navigationBus';
import { Place } from '../../ui/Place';
import { OrderListScreen } from '../OrderListScreen';

const simulator = useSimulator();
/** Lets the statuses come that the form asks for whenever it opens. */
async function openQuery() {
  press('订单查询');
  await act(allAnswered);
}
const phoneField = () => screen.getByLabelText('下单手机号');

beforeEach(async () => {
  await logInAs('13800138000');
  render(
    <Place>
      <OrderListScreen />
    </Place>,
  );
  await screen.findAllByRole('button', { name: /打印小票/ });
  await openQuery();
});

test('finds the orders of a phone, and says so when it could not look', async () => {
  const { orders } = simulator.orderBook();
  const tel = orders.at(-1)?.customer.tel ?? '';
  const theirs = orders.filter(({ customer }) => customer.tel === tel);
  fireEvent.changeText(phoneField(), tel);
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' } });
  press('按条件查询订单');
  expect(screen.getByLabelText('查询结果加载中')).toBeTruthy();
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();

  press('返回');
  press('按条件查询订单');
  for (const { id } of theirs)
    expect(await screen.findByText(new RegExp(`^订单号：${id}\\b`))).toBeTruthy();
});

test('opens again with the last query, not with what was typed after it', async () => {
  fireEvent.changeText(phoneField(), '139-0000-4127');
  press('按条件查询订单');
  expect(await screen.findByText('您可返回修改查询条件')).toBeTruthy();
  press('返回');
  fireEvent.changeText(phoneField(), '1');
  press('返回');
  await openQuery();
  expect(phoneField().props.value).toBe('13900004127');
});

test('a link to the orders shows them, whatever lay over them', async () => {
  press('按条件查询订单');
  expect(screen.getByText('查询结果')).toBeTruthy();
  act(() => navigation.emit('mine'));
  expect(screen.getByText('查询结果')).toBeTruthy();
  act(() => navigation.emit('home'));
  expect(screen.queryByText('查询结果')).toBeNull();
  expect(screen.queryByLabelText('下单手机号')).toBeNull();
});
