import { act, render, screen } from '@testing-library/react-native';
import { press } from '../../test/buttons';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { AdvanceOrdersPage } from './AdvanceOrdersPage';
import { createAdvanceOrders } from './advanceOrders';

const simulator = useSimulator();

const rowsOf = (...ids: string[]) => ({
  flag: 1,
  data: { list: ids.map((order_id) => ({ order_id, is_pick_up: 3, status: 1001 })) },
});
const selectDay = (day: string) => press(`预订单送达时间 ${day}`);

beforeEach(async () => {
  await logInAs('13800138000');
  simulator.next({ path: PATHS.orderList, answer: rowsOf('101') });
  render(
    <AdvanceOrdersPage booked={createAdvanceOrders()} onShowDetail={() => {}} onBack={() => {}} />,
  );
  await screen.findByText(/^订单号：101\b/);
});

test('the orders of a day stay until those of the next have come', async () => {
  simulator.next({ path: PATHS.orderList, answer: rowsOf('202') });
  selectDay('明天');
  expect(screen.getByText(/^订单号：101\b/)).toBeTruthy();
  expect(await screen.findByText(/^订单号：202\b/)).toBeTruthy();
  expect(screen.queryByText(/^订单号：101\b/)).toBeNull();
});

test('a day that fails to load shows neither the other day nor "nothing booked"', async () => {
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' } });
  selectDay('后天');
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();
  expect(screen.queryByText(/^订单号：101\b/)).toBeNull();

  simulator.next({ path: PATHS.orderList, answer: rowsOf(), times: 2 });
  await act(async () => selectDay('今天'));
  expect(await screen.findByText('暂无预订单')).toBeTruthy();
});
