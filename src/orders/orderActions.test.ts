import { orderOf } from '../../test/orderOf';
import { cancelOrder, changeEndMeal, markTake, orderRow } from '../api/orders/orders';
import { failure, noAnswer } from '../net/answer';
import { loggedOut, orderNoted, orderUnclear, shopChanged } from '../session/appEvents';
import { type AlertRequest, registerAlertPresenter } from '../ui/dialogs';
import { FOLLOWS_ORDERS } from './knownOrders';
import { orderActions } from './orderActions';
import { isTakeoutGroveKeeperConfirmDeliveryOrder } from './orderSteps';

jest.mock('../api/orders/orders', () => ({
  ...jest.requireActual('../api/orders/orders'),
  cancelOrder: jest.fn(),
  changeEndMeal: jest.fn(),
  markTake: jest.fn(),
  orderRow: jest.fn(),
}));

const alerts: AlertRequest[] = [];
const events: unknown[] = [];
registerAlertPresenter((alert) => alerts.push(alert));
orderNoted.listen((id) => events.push(id));
orderUnclear.listen(() => events.push('unclear'));

beforeEach(() => {
  jest.clearAllMocks();
  alerts.length = 0;
  events.length = 0;
});

afterEach(loggedOut.emit);

/** An order, as every list shows it when it is asked for. */
function openOrder(row: Record<string, unknown>) {
  const order = orderOf(row);
  return () => FOLLOWS_ORDERS.newest(order);
}

/** Presses a button of the newest dialog. */
async function press(text: string): Promise<void> {
  const button = alerts.at(-1)?.buttons.find((one) => one.text === text);
  if (!button) throw new Error(`no dialog offers ${text}`);
  await button.onPress?.('');
}

const tip = () => alerts.at(-1)?.message;

test('a meal is marked ready once confirmed, and its next step is then to be taken', async () => {
  jest.mocked(changeEndMeal).mockResolvedValue({ success: true });
  jest.mocked(markTake).mockResolvedValue({ success: true });
  const order = openOrder({ status: 1001, is_pick_up: 3 });

  await orderActions.onDineinAction(order());
  expect(changeEndMeal).not.toHaveBeenCalled();
  await press('确定');
  expect(order().status).toBe('待领取');
  expect(events).toEqual(['7']);
  expect(tip()).toBe('已出餐，已通知取餐');
  // Another phone was further already.
  expect(openOrder({ status: 9000, is_pick_up: 3 })().status).toBe('已取消');

  await orderActions.onDineinAction(order());
  expect(order().status).toBe('已取餐');
  await orderActions.onDineinAction(order());
  expect(tip()).toBe('该订单已完成');
  expect(changeEndMeal).toHaveBeenCalledTimes(1);
  expect(markTake).toHaveBeenCalledTimes(1);
});

test('an order is cancelled after two questions, and each says which order and what it costs', async () => {
  jest.mocked(cancelOrder).mockResolvedValue({ success: true });
  const order = openOrder({
    status: 1001,
    mark_code: '110',
    consignee: '张同学',
    real_pay: '20.00',
    realrefundAmount: '8.50',
  });
  orderActions.onCancelOrder(order());
  await press('我已沟通');
  await press('我再想想');
  orderActions.onCancelOrder(order());
  await press('我已沟通');
  expect(cancelOrder).not.toHaveBeenCalled();
  expect(tip()).toContain('剩余金额￥11.50将返还用户');
  await press('确认');
  expect(order()).toMatchObject({ status: '已取消', raw: { cancelFlag: 0 } });
  // Nobody is to carry a cancelled order to the door.
  expect(isTakeoutGroveKeeperConfirmDeliveryOrder(order())).toBe(false);
  expect(tip()).toBe('取消订单成功');
  const name = '#110 张同学';
  expect(alerts.map(({ title }) => title)).toEqual([name, name, name, name, '提示']);
});

test.each([
  ['the service refuses', '该订单已取走', '提示: 该订单已取走'],
  ['it gives no reason', '', '提示: 操作失败'],
  ['the login has expired', '登录已失效，请重新登录', '操作失败: 登录已失效，请重新登录'],
])('when %s the merchant hears it, and the list is looked up again', async (_, reason, told) => {
  jest.mocked(markTake).mockResolvedValue(failure(reason));
  jest.mocked(orderRow).mockResolvedValue(failure(reason));
  const order = openOrder({ status: 2001, is_pick_up: 3 });
  await orderActions.onDineinAction(order());
  expect(order().status).toBe('待领取');
  expect(events).toEqual(['unclear']);
  expect(alerts.map(({ title, message }) => `${title}: ${message}`)).toEqual([told]);
});

test('who was not the first to finish a meal sees what became of it', async () => {
  jest.mocked(changeEndMeal).mockResolvedValue(failure('该订单已出餐'));
  jest
    .mocked(orderRow)
    .mockResolvedValue({ success: true, data: orderOf({ status: 3001, is_pick_up: 3 }).raw });
  const order = openOrder({ status: 1001, is_pick_up: 3 });
  await orderActions.onDineinAction(order());
  await press('确定');
  expect([tip(), order().status]).toEqual(['该订单已出餐', '已取餐']);
});

test('an order that was cancelled, though no answer came, is told as cancelled', async () => {
  jest.mocked(cancelOrder).mockResolvedValue(noAnswer(''));
  jest.mocked(orderRow).mockResolvedValue({ success: true, data: orderOf({ status: 9000 }).raw });
  const order = openOrder({ status: 1001 });
  orderActions.onCancelOrder(order());
  await press('我已沟通');
  await press('确认');
  expect([order().status, tip()]).toEqual(['已取消', '取消订单成功']);
});

test('a second press while the first is under way sends nothing', async () => {
  jest.mocked(markTake).mockResolvedValue({ success: true });
  const order = openOrder({ status: 2001, is_pick_up: 3 });
  await Promise.all([orderActions.onDineinAction(order()), orderActions.onDineinAction(order())]);
  expect(markTake).toHaveBeenCalledTimes(1);
});

test('an answer for the shop before changes nothing and says nothing', async () => {
  const order = openOrder({ status: 2001, is_pick_up: 3 });
  jest.mocked(markTake).mockImplementation(async () => {
    shopChanged.emit();
    return { success: true };
  });
  await orderActions.onDineinAction(order());
  expect(order().status).toBe('待领取');
  expect([...events, ...alerts]).toEqual([]);
});
