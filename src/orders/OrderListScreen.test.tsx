import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { orderOf } from '../../test/orderOf';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { changeEndMeal } from '../api/orders/orders';
import { PATHS } from '../net/paths';
import { noteTouch } from '../records/atWork';
import { ordersChanged, orderUnclear } from '../session/appEvents';
import { AlertHost } from '../ui/layers/AlertHost';
import { Place } from '../ui/Place';
import { addDays, toCompactDay } from '../util/days';
import { noteOrder } from './knownOrders';
import { OrderListScreen } from './OrderListScreen';
import { orderActions } from './orderActions';
import { createOrderTab, type OrderTab } from './orderTab';

const simulator = useSimulator();

beforeEach(() => logInAs('13800138000'));
afterEach(() => jest.useRealTimers());

function openTab() {
  const view = (isShown: boolean) => (
    <>
      <Place shown={isShown}>
        <OrderListScreen />
      </Place>
      <AlertHost />
    </>
  );
  const { rerender } = render(view(true));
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

test('a dine-in meal is made, then taken, and each step is offered once, however far the lists lag behind', async () => {
  simulator.world.lag = 60_000;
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

test('a meal that was found and made stands among those to take for whoever comes back to them', async () => {
  simulator.world.lag = 60_000;
  openTab();
  select('堂食点餐');
  const [ready] = await screen.findAllByRole('button', { name: /已出餐通知取餐/ });
  const name: string = ready?.props.accessibilityLabel;
  select('筛选 待领取');
  press('订单查询');
  fireEvent.changeText(screen.getByLabelText('订单单号'), name.split(' ')[1]);
  press('按条件查询订单');
  fireEvent.press(await screen.findByLabelText(name));
  press('确定');
  fireEvent.press(await screen.findByText('知道了'));
  for (const _ of ['the results', 'the form']) {
    fireEvent.press(screen.getByRole('button', { name: '返回' }));
  }
  await screen.findByLabelText(name.replace('已出餐通知取餐', '标记取走'));
});

test('a merchant who comes back sees the orders as they were, until the newest have come', async () => {
  const { setActive } = openTab();
  const [{ props } = { props: {} }] = await firstCard();
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' } });
  setActive(false);
  setActive(true);
  expect(button(props.accessibilityLabel)).toBeTruthy();
  expect(await screen.findAllByText('系统繁忙')).toBeTruthy();
  expect(button(props.accessibilityLabel)).toBeTruthy();

  simulator.orderBook().arrive(5);
  const newest = simulator.orderBook().orders.find(({ kind }) => kind !== 3);
  setActive(false);
  setActive(true);
  expect(await screen.findByText(new RegExp(`^订单号：${newest?.id}\\b`))).toBeTruthy();
});

test('orders that come while a page lies over the list are read once that closes', async () => {
  openTab();
  await firstCard();
  press('订单查询');
  askedDays();
  ordersChanged.emit();
  await act(allAnswered);
  expect(askedDays()).toEqual([]);
  press('返回');
  await act(allAnswered);
  expect(askedDays()).not.toEqual([]);
});

test('the merchant works on the day that they chose, and on all that they have read of it', async () => {
  const tab = createOrderTab();
  const stop = tab.start();
  await untilLoaded(tab);
  const yesterday = toCompactDay(addDays(new Date(), -1));
  tab.showDay(yesterday);
  await untilLoaded(tab);
  await tab.orders.loadMore();
  const ids = () => tab.orders.store.getState().items.map(({ id }) => id);
  const shown = ids();
  expect(shown.length).toBeGreaterThan(15);

  tab.comeBack();
  expect(tab.orders.store.getState().loading).toBe('top');
  expect(ids()).toEqual(shown);
  await untilLoaded(tab);
  stop();
  expect(ids().slice(0, shown.length)).toEqual(shown);
  expect(tab.store.getState().day).toBe(yesterday);
});

test('new orders take nobody away from the day that they work on', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  const tab = createOrderTab();
  const stop = tab.start();
  tab.showDay('20270103');
  await jest.advanceTimersByTimeAsync(1000);
  noteTouch();
  ordersChanged.emit();
  await jest.advanceTimersByTimeAsync(9000);
  expect(tab.store.getState().day).toBe('20270103');
  await jest.advanceTimersByTimeAsync(1000);
  stop();
  expect(tab.store.getState().day).toBeUndefined();
});

test.each([
  ['a meal of yesterday was handed out', 'onDineinAction', '20270103', '20270103', undefined],
  ['a meal of today was handed out', 'onDineinAction', '20270104', undefined, undefined],
  ['an order was delivered', 'onConfirmDelivery', '20270103', '20270103', '20270103'],
] as const)('after %s no row leaves while one works', async (_, action, day, atWork, atRest) => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  const tab = createOrderTab();
  const stop = tab.start();
  tab.showDay(day);
  await jest.advanceTimersByTimeAsync(1000);
  const lengths = [tab.orders.store.getState().items.length];
  tab.orders.store.subscribe(({ items }) => lengths.push(items.length));
  noteTouch();
  simulator.next({ path: PATHS.markTake, answer: { flag: 1 } });
  simulator.next({ path: PATHS.gladeConfirmDelivery, answer: { flag: 1 } });
  void orderActions[action](orderOf({ status: 2001, is_pick_up: 3 }));
  await jest.advanceTimersByTimeAsync(9000);
  expect(lengths).not.toContain(0);
  expect(tab.store.getState()).toMatchObject({ day: atWork, isBehind: false });
  await jest.advanceTimersByTimeAsync(1000);
  stop();
  expect(tab.store.getState().day).toBe(atRest);
});

test('one slow answer holds up no other segment', async () => {
  const tab = createOrderTab();
  simulator.next({ path: PATHS.orderList, delay: 60_000 });
  void tab.orders.loadFromTop();
  tab.select({ takeoutSegment: '已完成' });
  await untilLoaded(tab);
  expect(tab.orders.store.getState().items).not.toEqual([]);
});

test('退款单 lists the refunds, each with the sum that was asked back', async () => {
  const answer = ordersAnswer({ order_id: 'back', amount: '8.50' });
  simulator.next({ path: PATHS.refundOrderList, answer });
  const tab = createOrderTab();
  tab.select({ takeoutSegment: '退款单' });
  await untilLoaded(tab);
  const [first] = tab.orders.store.getState().items;
  expect(first).toMatchObject({ id: 'back', refundApplyAmount: '8.50' });
});

test('a meal whose answer was lost leaves the list once the service refuses it again', async () => {
  openTab();
  select('堂食点餐');
  const [ready] = await screen.findAllByRole('button', { name: /已出餐通知取餐/ });
  const name: string = ready?.props.accessibilityLabel;
  const id = name.split(' ')[1] ?? '';
  await changeEndMeal(id);
  press(name);
  press('确定');
  press(await screen.findByText('知道了').then(() => '知道了'));
  await waitFor(() => expect(screen.queryByLabelText(name)).toBeNull());
});

test('orders behind a page of refunded ones come into sight', async () => {
  const refunded = Array.from({ length: 10 }, (_, index) => ({
    order_id: `refunded-${index}`,
    refundStatus: 4,
  }));
  simulator.next({ path: PATHS.orderList, answer: ordersAnswer(...refunded) });
  simulator.next({ path: PATHS.orderList, answer: ordersAnswer({ order_id: 'waiting' }) });
  openTab();
  expect(await screen.findByText(/^订单号：waiting\b/)).toBeTruthy();
  expect(screen.queryByText(/^订单号：refunded-0\b/)).toBeNull();
});

test('a changed order brings a single day back to the latest two', async () => {
  openTab();
  await firstCard();
  press('选择日期');
  await firstCard();
  expect(button(/^当前日期/)).toBeTruthy();
  act(ordersChanged.emit);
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
  await tab.orders.loadFromTop();
  const tomorrow = addDays(new Date(), 1);
  jest.useFakeTimers({ now: tomorrow, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  simulator.log.length = 0;
  await tab.orders.loadFromTop();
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

test.each([3, 8])(
  'a meal that a colleague has finished first can soon be marked as taken, though the lists lag %i seconds behind',
  async (seconds) => {
    jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
    simulator.reset();
    const guest = simulator
      .orderBook()
      .orders.find(({ kind, status }) => kind === 3 && status === 1001);
    const tab = createOrderTab();
    const stop = tab.start();
    simulator.world.lag = seconds * 1000;
    await Promise.all([changeEndMeal(guest?.id ?? ''), jest.advanceTimersByTimeAsync(100)]);
    orderUnclear.emit();
    tab.select({ mode: 'dinein', dineInSegment: '待领取' });
    const ids = () => tab.orders.store.getState().items.map(({ id }) => id);
    await jest.advanceTimersByTimeAsync(1000);
    expect(ids()).not.toContain(guest?.id);
    await jest.advanceTimersByTimeAsync(seconds * 1000 + 2000);
    stop();
    expect(ids()).toContain(guest?.id);
  },
);

test('an order that was delivered here is soon found among those that are done', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  simulator.reset();
  const book = simulator.orderBook();
  const { id = '' } = book.orders.find(({ kind, status }) => kind !== 3 && status === 1001) ?? {};
  const tab = createOrderTab();
  const stop = tab.start();
  simulator.world.lag = 3000;
  book.change(id, (order) => {
    order.status = 2002;
  });
  noteOrder(id, { step: { status: 2002 }, moved: { order_id: id, status: 2002 } });
  tab.select({ takeoutSegment: '已完成' });
  await jest.advanceTimersByTimeAsync(6000);
  stop();
  expect(tab.orders.store.getState().items.map((order) => order.id)).toContain(id);
});

/** Of a shop where guests eat. */
async function openTablesBeforeMidnight() {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 23, 59) });
  simulator.next({
    path: PATHS.accountInfo,
    answer: { flag: 1, data: { is_self_take_new: '001' } },
  });
  const tab = createOrderTab();
  const stop = tab.start();
  await jest.advanceTimersByTimeAsync(30_000);
  return { tab, stop };
}

test('guests who ordered before midnight still wait at their tables after it', async () => {
  const { tab, stop } = await openTablesBeforeMidnight();
  expect([tab.store.getState().mode, askedDays().at(-1)]).toEqual(['dinein', '20270104']);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(askedDays()).toEqual(expect.arrayContaining(['20270104', '20270105']));

  await jest.advanceTimersByTimeAsync(12 * 3_600_000);
  simulator.log.length = 0;
  await Promise.all([tab.orders.reload(), jest.advanceTimersByTimeAsync(1000)]);
  stop();
  expect(new Set(askedDays())).toEqual(new Set(['20270105']));
});

test('a dine-in shop whose deliveries were looked at overnight has the tables of the new day', async () => {
  const { tab, stop } = await openTablesBeforeMidnight();
  tab.selectMode('takeout');
  await jest.advanceTimersByTimeAsync(12 * 3_600_000);
  simulator.log.length = 0;
  tab.selectMode('dinein');
  await jest.advanceTimersByTimeAsync(1000);
  stop();
  expect(askedDays()).toContain('20270105');
});

test('who turns to the day that has just ended stays with it, also when the new day is told again', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 23, 59, 50) });
  const tab = createOrderTab();
  const stop = tab.start();
  await jest.advanceTimersByTimeAsync(20_000);
  tab.showDay('20270104');
  await jest.advanceTimersByTimeAsync(80_000);
  stop();
  expect(tab.store.getState().day).toBe('20270104');
});

test('a dine-in shop opens on the tables of today, also when the line comes later', async () => {
  simulator.next({ path: PATHS.accountInfo, cut: true });
  const { setActive } = openTab();
  await firstCard();
  simulator.next({
    path: PATHS.accountInfo,
    answer: { flag: 1, data: { is_self_take_new: '001' } },
  });
  setActive(false);
  setActive(true);
  expect(await screen.findByRole('tab', { name: '堂食点餐', selected: true })).toBeTruthy();
  expect(await screen.findAllByRole('button', { name: /已出餐通知取餐/ })).toBeTruthy();
});

test('however many orders come within a moment, the list asks once, and a hidden one when it is seen', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  const tab = createOrderTab();
  const stop = tab.start();
  const loads = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    return askedDays().length > 0;
  };
  expect(await loads(2000)).toBe(true);
  for (let order = 0; order < 9; order += 1) ordersChanged.emit();
  expect(await loads(900)).toBe(true);
  expect([await loads(1000), await loads(1000)]).toEqual([true, false]);

  tab.setSeen(false);
  ordersChanged.emit();
  expect(await loads(2000)).toBe(false);
  tab.setSeen(true);
  tab.comeBack();
  expect(await loads(1000)).toBe(true);
  stop();
});

async function untilLoaded({ orders }: OrderTab): Promise<void> {
  while (orders.store.getState().loading) await new Promise((resolve) => setTimeout(resolve, 5));
}
