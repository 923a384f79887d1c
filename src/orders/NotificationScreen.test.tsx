import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Dimensions, type MeasureOnSuccessCallback, View } from 'react-native';
import { button, press } from '../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { ordersChanged } from '../session/appEvents';
import { AlertHost } from '../ui/layers/AlertHost';
import { NotificationScreen } from './NotificationScreen';
import { NotifyProvider } from './NotifyProvider';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

function Shell() {
  const [takeCode, setTakeCode] = useState('');
  return (
    <>
      <NotifyProvider takeCode={takeCode} setTakeCode={setTakeCode}>
        <NotificationScreen />
      </NotifyProvider>
      <AlertHost />
    </>
  );
}

/** As with a screen reader: without a touch. */
function type(keys: string[]) {
  for (const key of keys) fireEvent.press(screen.getByLabelText(key), { nativeEvent: {} });
}

const notices = () =>
  simulator.log.filter(({ path }) => path === PATHS.notifyTake).map(({ data }) => data);

test('a customer is called by the number on the ticket; a refused number stays', async () => {
  render(<Shell />);
  press('通知取餐');
  press('知道了');
  expect(notices()).toHaveLength(0);

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 0, message: '未找到该编号的订单' } });
  type(['删除', '1', '2', '9', '删除']);
  press('通知取餐，将使用订单短号 12');
  expect(await screen.findByText('未找到该编号的订单')).toBeTruthy();
  press('知道了');

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 1 } });
  press('通知取餐，将使用订单短号 12');
  // Whoever is in a hurry types the next number meanwhile: it begins anew, and is not cut afterwards.
  type(['1', '2', '7']);
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  press('知道了');
  expect(notices().map(({ takeCode }) => takeCode)).toEqual(['12', '12']);

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 1 } });
  press('通知取餐，将使用订单短号 127');
  expect(await screen.findByText('请输入单号')).toBeTruthy();
});

test('no digit is lost to who puts the next finger down before the last is up', async () => {
  const top = 300;
  Object.assign(View.prototype, {
    measure: (tell: MeasureOnSuccessCallback) => setTimeout(() => tell(0, 0, 0, 0, 0, top)),
  });
  render(<Shell />);
  const side = Dimensions.get('window').width / 4;
  // Android tells the key under the first finger of all the others, too, and lets it be pressed when all are up.
  const first = screen.getByLabelText('1');
  fireEvent(first, 'layout', { nativeEvent: { layout: { height: 3 * side } } });
  await new Promise((resolve) => setTimeout(resolve));
  function touch(column: number, row: number, down: number) {
    const finger = { pageX: (column + 0.5) * side, pageY: top + (row + 0.5) * side };
    const nativeEvent = { touches: Array(down).fill(finger), changedTouches: [finger] };
    fireEvent(first, 'touchStart', { nativeEvent });
  }
  const leave = () => fireEvent.press(first, { nativeEvent: { touches: [] } });
  touch(0, 0, 1);
  touch(2, 0, 2);
  touch(0, 1, 2);
  leave();
  touch(0, 0, 1);
  leave();
  type(['5']);
  expect(button('通知取餐，将使用订单短号 13415')).toBeEnabled();
});

test('a customer is called once although the answer was lost', async () => {
  const order = simulator.orderBook().orders.find(({ kind, notifiedAt }) => kind && !notifiedAt);
  const call = () => press(`通知取餐，将使用订单短号 ${order?.shortNum}`);
  render(<Shell />);
  type([...String(order?.shortNum)]);
  simulator.next({ path: PATHS.notifyTake, cut: true });
  call();
  expect(await screen.findByText(/暂时无法确认是否成功/)).toBeTruthy();
  press('知道了');
  simulator.next({ path: PATHS.notifyTake, lost: true });
  call();
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  expect(notices()).toHaveLength(2);
});

test("who was called from the keypad is not called again from today's list, which lags behind", async () => {
  simulator.world.lag = 60_000;
  const order = simulator.orderBook().orders.find(({ kind, notifiedAt }) => kind && !notifiedAt);
  render(<Shell />);
  type([...String(order?.shortNum)]);
  press(`通知取餐，将使用订单短号 ${order?.shortNum}`);
  await screen.findByText('通知用户取餐成功');
  press('知道了');
  press('今日订单');
  expect(
    await screen.findByRole('button', { name: `订单 ${order?.id} 已通知取餐` }),
  ).toBeDisabled();
});

test('of two customers with one number neither reads as called before the service says which it was', async () => {
  simulator.world.lag = 60_000;
  const [first, second] = simulator
    .orderBook()
    .orders.filter(({ kind, notifiedAt }) => kind && !notifiedAt);
  if (!first || !second) throw new Error('Too few customers wait.');
  second.shortNum = first.shortNum;
  render(<Shell />);
  type([...String(first.shortNum)]);
  press(`通知取餐，将使用订单短号 ${first.shortNum}`);
  await screen.findByText('通知用户取餐成功');
  press('知道了');
  press('今日订单');
  expect(
    await screen.findByRole('button', { name: `订单 ${first.id} 通知用户取餐` }),
  ).toBeEnabled();
  await act(allAnswered);
  expect(button(`订单 ${second.id} 通知用户取餐`)).toBeEnabled();
});

test("today's list calls one customer after the other, and no row moves", async () => {
  render(<Shell />);
  simulator.next({ path: PATHS.todayOrder, answer: { flag: 0, message: '系统繁忙' } });
  press('今日订单');
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();
  press('返回');

  const list = [270101120001, 270101120002].map((orderId) => ({
    orderId,
    isNotifyUserTakeFood: '0',
  }));
  simulator.next({ path: PATHS.todayOrder, answer: { flag: 1, data: { list } } });
  press('今日订单');
  expect(await screen.findByText('#20001【自提】')).toBeTruthy();
  expect(screen.queryByText('没有更多了')).toBeNull();
  const loads = simulator.log.length;

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 1 } });
  press('订单 270101120001 通知用户取餐');
  expect(button('订单 270101120001 通知用户取餐')).toBeBusy();
  expect(button('订单 270101120002 通知用户取餐')).toBeDisabled();
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  press('知道了');
  expect(button('订单 270101120001 已通知取餐')).toBeDisabled();
  expect(button('订单 270101120002 通知用户取餐')).toBeEnabled();
  // The list is not loaded again: it would begin anew under the finger.
  expect(simulator.log).toHaveLength(loads + 1);

  // The answer is lost, the customer was called: the list tells.
  const called = list.map((order) => ({ ...order, isNotifyUserTakeFood: 1 }));
  simulator.next({ path: PATHS.notifyTake, cut: true });
  simulator.next({ path: PATHS.todayOrder, answer: { flag: 1, data: { list: called } } });
  press('订单 270101120002 通知用户取餐');
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  press('知道了');
  expect(
    await screen.findByRole('button', { name: '订单 270101120002 已通知取餐' }),
  ).toBeDisabled();
});

test("orders that come in while today's list is open stand in it", async () => {
  render(<Shell />);
  press('今日订单');
  await screen.findAllByText(/【自提】$/);
  const [order] = simulator
    .orderBook()
    .arrive(20)
    .filter(({ kind }) => kind !== 0);
  act(() => ordersChanged.emit());
  expect(await screen.findByText(`订单号码：${order?.id}`)).toBeTruthy();
});
