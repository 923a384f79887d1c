import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { emitLatestTwoDaysRefresh } from '../session/appEvents';
import { AlertHost } from '../ui/AlertHost';
import { addDays, toCompactDay } from '../util/days';
import { OrderListScreen } from './OrderListScreen';
import { createOrderTab } from './orderTab';

const simulator = useSimulator();

beforeEach(() => logInAs('13800138000'));
afterEach(() => jest.useRealTimers());

function openTab({ isTabActive = true } = {}) {
  const view = (isActive: boolean) => (
    <>
      <OrderListScreen isTabActive={isActive} />
      <AlertHost />
    </>
  );
  const { rerender } = render(view(isTabActive));
  return { setActive: (isActive: boolean) => rerender(view(isActive)) };
}

const firstCard = () => screen.findAllByRole('button', { name: /打印小票/ });
const select = (tab: string) => fireEvent.press(screen.getByRole('tab', { name: tab }));
const ordersAnswer = (...list: object[]) => ({ flag: 1, data: { list } });

function askedDays(): unknown[] {
  const asked = simulator.log.filter(({ path }) => path === PATHS.orderList);
  simulator.log.length = 0;
  return asked.map(({ data }) => data.startDate);
}

test('a dine-in meal is made, then taken, and each step is offered once', async () => {
  openTab();
  select('堂食点餐');
  const [ready] = await screen.findAllByRole('button', { name: /已出餐通知取餐/ });
  const readyLabel: string = ready?.props.accessibilityLabel;
  fireEvent.press(screen.getByLabelText(readyLabel));
  fireEvent.press(screen.getByText('确定'));
  fireEvent.press(await screen.findByText('知道了'));
  await waitFor(() => expect(screen.queryByLabelText(readyLabel)).toBeNull());

  select('筛选 待领取');
  const takenLabel = readyLabel.replace('已出餐通知取餐', '标记取走');
  fireEvent.press(await screen.findByLabelText(takenLabel));
  await screen.findByText('已标记取走');
  await waitFor(() => expect(screen.queryByLabelText(takenLabel)).toBeNull());
});

test('a merchant who comes back sees the newest orders, or why there are none', async () => {
  const { setActive } = openTab();
  await firstCard();
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' } });
  setActive(false);
  setActive(true);
  expect(screen.getByLabelText('订单列表加载中')).toBeTruthy();
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();

  simulator.orderBook().arrive(5);
  const newest = simulator.orderBook().orders.find(({ kind }) => kind !== 3);
  setActive(false);
  setActive(true);
  expect(await screen.findByText(`订单号：${newest?.id}`)).toBeTruthy();
});

test('orders behind a page of refunded ones come into sight', async () => {
  const refunded = Array.from({ length: 10 }, (_, index) => ({
    order_id: `refunded-${index}`,
    refundStatus: 4,
  }));
  simulator.next({ path: PATHS.orderList, answer: ordersAnswer(...refunded) });
  simulator.next({ path: PATHS.orderList, answer: ordersAnswer({ order_id: 'waiting' }) });
  openTab();
  expect(await screen.findByText('订单号：waiting')).toBeTruthy();
  expect(screen.queryByText('订单号：refunded-0')).toBeNull();
});

test('a changed order brings a single day back to the latest two', async () => {
  openTab();
  await firstCard();
  press('选择日期');
  await firstCard();
  expect(button(/^当前日期/)).toBeTruthy();
  act(emitLatestTwoDaysRefresh);
  expect(button('选择日期')).toBeTruthy();
  await firstCard();
});

test('the latest two days move on with the calendar', async () => {
  const { setActive } = openTab();
  await firstCard();
  expect(askedDays()[0]).toBe(toCompactDay(new Date()));
  const tomorrow = addDays(new Date(), 1);
  jest.useFakeTimers({ now: tomorrow, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  setActive(false);
  setActive(true);
  await waitFor(() => expect(askedDays()).toContain(toCompactDay(tomorrow)));
});

test('a list that is pulled down asks for the day as it is then', async () => {
  const tab = createOrderTab();
  await tab.refresh();
  const tomorrow = addDays(new Date(), 1);
  jest.useFakeTimers({ now: tomorrow, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  simulator.log.length = 0;
  await tab.refresh();
  expect(askedDays()[0]).toBe(toCompactDay(tomorrow));
});

test('at midnight the list moves on by itself', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 23, 59) });
  const stop = createOrderTab().start();
  await jest.advanceTimersByTimeAsync(30_000);
  expect(askedDays()).not.toContain('20270105');
  await jest.advanceTimersByTimeAsync(31_000);
  stop();
  expect(askedDays()).toContain('20270105');
});

test('a dine-in shop opens on the tables of today', async () => {
  simulator.next({
    path: PATHS.accountInfo,
    answer: { flag: 1, data: { is_self_take_new: '001' } },
  });
  openTab();
  expect(await screen.findByRole('tab', { name: '堂食点餐', selected: true })).toBeTruthy();
  expect(await screen.findAllByRole('button', { name: /已出餐通知取餐/ })).toBeTruthy();
});
