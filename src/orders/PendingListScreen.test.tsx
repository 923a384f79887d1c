import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../test/buttons';
import { logInAs, useSimulator } from '../../test/simulator';
import { cancelOrder } from '../api/orders/orders';
import { PATHS } from '../net/paths';
import * as pushModule from '../platform/pushModule';
import { noteTouch } from '../records/atWork';
import { orderHandled, ordersChanged, orderUnclear, refundTold } from '../session/appEvents';
import { AlertHost } from '../ui/layers/AlertHost';
import { Place } from '../ui/Place';
import { noteOrder } from './knownOrders';
import { PendingListScreen } from './PendingListScreen';
import { createPendingTab } from './pendingTab';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

function open() {
  const view = (isShown: boolean) => (
    <>
      <Place shown={isShown}>
        <PendingListScreen />
      </Place>
      <AlertHost />
    </>
  );
  const { rerender } = render(view(true));
  return { setShown: (isShown: boolean) => rerender(view(isShown)) };
}

test('a refund is refused in three steps and leaves the list', async () => {
  open();
  const requests = await screen.findAllByRole('button', { name: /^退款单详情/ });
  const [first] = requests;
  if (!first) throw new Error('a refund request expected');
  fireEvent.press(first);
  fireEvent.press(await screen.findByRole('button', { name: '拒绝用户退款申请' }));
  fireEvent.changeText(screen.getByLabelText('拒绝退款审批意见'), '餐品已按备注制作');
  // Orders come in meanwhile: the merchant still returns to the refunds.
  act(ordersChanged.emit);
  press('确认拒绝退款');

  expect(await screen.findByText('已拒绝退款')).toBeTruthy();
  press('知道了');
  expect(screen.getAllByRole('button', { name: /^退款单详情/ })).toHaveLength(requests.length - 1);
  expect(screen.getByLabelText(new RegExp(`待处理退款 ${requests.length - 1} 单`))).toBeTruthy();
});

test('a list that could not be loaded is not called empty', async () => {
  simulator.next({ path: PATHS.refundOrderList, answer: { flag: 0, message: '系统繁忙' } });
  simulator.next({ path: PATHS.todoOrderList, answer: { flag: 1, data: { list: [] } } });
  open();
  expect(screen.queryByText('暂无待处理退款申请')).toBeNull();
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();
  fireEvent.press(screen.getByRole('tab', { name: '待制作订单' }));
  expect(await screen.findByText('今天暂无待制作的订单')).toBeTruthy();
});

test('whoever comes back sees what has been asked back since, or that nobody knows', async () => {
  simulator.next({ path: PATHS.refundOrderList, answer: { flag: 1, data: { list: [] } } });
  const { setShown } = open();
  expect(await screen.findByText('暂无待处理退款申请')).toBeTruthy();
  setShown(false);
  setShown(true);
  expect(await screen.findAllByRole('button', { name: /^退款单详情/ })).toBeTruthy();

  simulator.next({ path: PATHS.refundOrderList, answer: { flag: 0, message: '系统繁忙' } });
  setShown(false);
  setShown(true);
  expect(await screen.findAllByText('系统繁忙')).toBeTruthy();
  expect(screen.getAllByRole('button', { name: /^退款单详情/ })).toBeTruthy();
});

test('who was told of a refund on another tab comes to the refunds, whatever they chose there last', async () => {
  const { setShown } = open();
  fireEvent.press(screen.getByRole('tab', { name: '待制作订单' }));
  setShown(false);
  act(refundTold.emit);
  act(ordersChanged.emit);
  setShown(true);
  expect(await screen.findAllByRole('button', { name: /^退款单详情/ })).toBeTruthy();
});

test('who dealt with an order on another tab comes to the meals, and who reads refunds stays there', () => {
  const tab = createPendingTab();
  const stop = tab.start();
  orderHandled.emit();
  expect(tab.store.getState().segment).toBe('refund');
  tab.setSeen(false);
  orderHandled.emit();
  expect(tab.store.getState().segment).toBe('waitMake');
  stop();
});

test('who was told of a refund waits for it where it will stand, while the list lags behind', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  const complaints = simulator.orderBook().orders.flatMap(({ complaint }) => complaint ?? []);
  for (const complaint of complaints) complaint.state = 'refused';
  const tab = createPendingTab();
  const stop = tab.start();
  tab.setSeen(false);
  refundTold.emit();
  ordersChanged.emit();
  tab.setSeen(true);
  tab.comeBack();
  await jest.advanceTimersByTimeAsync(3000);
  for (const complaint of complaints.slice(0, 1)) complaint.state = 'waiting';
  await jest.advanceTimersByTimeAsync(3000);
  expect(tab.store.getState().segment).toBe('refund');
  expect(tab.refunds.store.getState().items).toHaveLength(1);
  stop();
  jest.useRealTimers();
});

test('the meals come up after all where a colleague has decided the refund that was told', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  for (const { complaint } of simulator.orderBook().orders) {
    if (complaint) complaint.state = 'refused';
  }
  const tab = createPendingTab();
  const stop = tab.start();
  // Another order is being looked for already.
  orderUnclear.emit();
  await jest.advanceTimersByTimeAsync(3000);
  refundTold.emit();
  ordersChanged.emit();
  await jest.advanceTimersByTimeAsync(30_000);
  expect(tab.store.getState().segment).toBe('waitMake');
  stop();
  jest.useRealTimers();
});

test('news about orders bring up the meals to make, and new ones take their place among them', async () => {
  const answerWith = (ids: string[]) => {
    const list = ids.map((id) => ({ order_id: id, status: 1001 }));
    simulator.next({
      path: PATHS.todoOrderList,
      answer: { flag: 1, data: { list, total: list.length } },
    });
  };
  const shownIds = () =>
    screen
      .getAllByRole('button', { name: /已出餐通知取餐$/ })
      .map((ready) => /\d+/.exec(ready.props.accessibilityLabel)?.[0]);

  const { setShown } = open();
  // Who comes to the tab reads no refund there yet.
  setShown(false);
  answerWith(['1', '3']);
  act(ordersChanged.emit);
  setShown(true);
  await screen.findByLabelText(/剩余待制作订单 2 单/);
  answerWith(['1', '2', '3']);
  act(ordersChanged.emit);
  // What one works on stays in sight until the news is there.
  expect(shownIds()).toEqual(['1', '3']);
  await screen.findByLabelText(/剩余待制作订单 3 单/);
  expect(shownIds()).toEqual(['1', '2', '3']);

  // Made ready elsewhere, as the order tab tells.
  act(() => noteOrder('1', { step: { mealStatus: 1 } }));
  expect(shownIds()).toEqual(['2', '3']);

  // Made ready by another phone while this one is at work: its place is kept until one presses there.
  noteTouch();
  answerWith(['3', '4']);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));
  act(ordersChanged.emit);
  fireEvent.press(await screen.findByRole('button', { name: '已更新' }));
  expect(screen.queryByText('已更新')).toBeNull();
  expect(shownIds()).toEqual(['3', '4']);
});

test('nobody asks for orders until there is news, and then a meal that was cancelled elsewhere goes', async () => {
  const kit = jest.spyOn(pushModule, 'hasPushKit').mockReturnValue(true);
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  open();
  await act(() => jest.advanceTimersByTimeAsync(1000));
  fireEvent.press(screen.getByRole('tab', { name: '待制作订单' }));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  simulator.log.length = 0;
  await act(() => jest.advanceTimersByTimeAsync(600_000));
  expect(simulator.log).toEqual([]);

  const [first] = screen.getAllByRole('button', { name: /取消订单$/ });
  const name: string = first?.props.accessibilityLabel;
  const cancelled = cancelOrder(name.split(' ')[1] ?? '').then(ordersChanged.emit);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await cancelled;
  expect(screen.queryByRole('button', { name })).toBeNull();
  kit.mockRestore();
  jest.useRealTimers();
});

test('without a push kit, a meal that another phone has cancelled is gone within a minute', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  open();
  await act(() => jest.advanceTimersByTimeAsync(1000));
  fireEvent.press(screen.getByRole('tab', { name: '待制作订单' }));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  const [first] = screen.getAllByRole('button', { name: /取消订单$/ });
  const name: string = first?.props.accessibilityLabel;
  const cancelled = cancelOrder(name.split(' ')[1] ?? '');
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  await cancelled;
  expect(screen.queryByRole('button', { name })).toBeNull();
  jest.useRealTimers();
});

test('a meal cancelled elsewhere just before one comes back goes, too, though lists lag', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  const tab = createPendingTab();
  const stop = tab.start();
  tab.select('waitMake');
  await jest.advanceTimersByTimeAsync(1000);
  const ids = () => tab.toMake.store.getState().items.map(({ id }) => id);
  const [cancelled = ''] = ids();
  tab.setSeen(false);
  simulator.world.lag = 8000;
  await Promise.all([cancelOrder(cancelled), jest.advanceTimersByTimeAsync(100)]);
  ordersChanged.emit();
  tab.setSeen(true);
  tab.comeBack();
  await jest.advanceTimersByTimeAsync(11_000);
  stop();
  jest.useRealTimers();
  expect(ids()).not.toContain(cancelled);
});

test('who reads the refunds is told of new orders, and led to them once none waits and they rest', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  const tab = createPendingTab();
  const stop = tab.start();
  noteTouch();
  ordersChanged.emit();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(tab.store.getState()).toMatchObject({ segment: 'refund', isBehind: true });
  for (const { complaint } of simulator.orderBook().orders)
    if (complaint) complaint.state = 'refused';
  noteTouch();
  ordersChanged.emit();
  await jest.advanceTimersByTimeAsync(9000);
  expect(tab.store.getState()).toMatchObject({ segment: 'refund', isBehind: true });
  await jest.advanceTimersByTimeAsync(1000);
  expect(tab.store.getState()).toMatchObject({ segment: 'waitMake', isBehind: false });
  stop();
  jest.useRealTimers();
});

test('after midnight the requests of the new day are asked for', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 23, 59) });
  const stop = createPendingTab().start();
  await jest.advanceTimersByTimeAsync(61_000);
  stop();
  jest.useRealTimers();
  expect(simulator.log.map(({ data }) => data.startDate)).toEqual(['20270104', '20270105']);
});
