import { waitFor } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../../test/simulator';
import { normalizeVerificationOrderItemFromApi } from '../../api/orders/verification';
import { PATHS } from '../../net/paths';
import { ordersChanged } from '../../session/appEvents';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import { takenText, toFoundOrder } from './foundOrder';
import { createVerification } from './verification';

const simulator = useSimulator();
let tips: AlertRequest[];
beforeEach(async () => {
  tips = [];
  registerAlertPresenter((tip) => void tips.push(tip));
  await logInAs('13800138000');
});

const readTip = () => tips.shift()?.buttons[0]?.onPress?.('');
const waitingOrder = () =>
  simulator
    .orderBook()
    .orders.find((order) => order.kind === 1 && order.status === 1001 && !order.bookedFor);

test('a typed number finds an order, which is handed over once, and stays so in the list', async () => {
  const counter = createVerification();
  expect(await counter.search()).toBe(false);
  counter.type('＃');
  expect(await counter.search()).toBe(false);
  expect(tips.splice(0)).toHaveLength(2);

  counter.type(` #${waitingOrder()?.shortNum} `);
  expect(await counter.search()).toBe(true);
  const [order] = counter.store.getState().orders;
  if (!order) throw new Error('Nothing was found.');
  const presses = [counter.handOver(order, false), counter.handOver(order, false)];
  ordersChanged.emit();
  expect(await Promise.all(presses)).toEqual([true, false]);
  // By its number, not by a scanned code.
  const handovers = simulator.log.filter(({ path }) => path === PATHS.verificationOrderConfirm);
  expect(handovers.map(({ data }) => data.confirmType)).toEqual([1]);
  const taken = { isTaken: true, canBeTaken: false, takenBy: '1' };
  expect(counter.store.getState()).toMatchObject({ orders: [taken] });
});

test('a mobile number is found as a customer writes it', async () => {
  const order = waitingOrder();
  const [, start, middle, end] = /^(...)(....)(....)$/.exec(order?.customer.tel ?? '') ?? [];
  const counter = createVerification();
  for (const typed of [`${start} ${middle} ${end}`, `+86 ${start}-${middle}-${end}`]) {
    counter.type(typed);
    await counter.search();
    expect(counter.store.getState().orders.map(({ orderId }) => orderId)).toContain(order?.id);
  }
});

test("the answer for an earlier number opens nobody else's order", async () => {
  const counter = createVerification();
  counter.type(String(waitingOrder()?.shortNum));
  const late = counter.search();
  counter.type('110');
  expect(await late).toBe(false);
  expect(counter.store.getState()).toMatchObject({ orders: [] });
  expect(counter.questions.store.getState().asking).toBeUndefined();

  // A search that hangs keeps nobody from scanning.
  simulator.next({ path: PATHS.verificationOrderList, delay: 500 });
  void counter.search();
  simulator.next({
    path: PATHS.verificationOrderDetail,
    answer: { code: 0, data: { orderId: 7 } },
  });
  expect(await counter.findByCode('code of order 7')).toBe(true);
});

test('an order that is looked at stays in sight while another one is handed over', async () => {
  const counter = createVerification();
  const [handedOver, lookedAt] = ['1', '2'].map((orderId) => toFoundOrder({ orderId }));
  if (!handedOver || !lookedAt) throw new Error('There are no orders.');
  simulator.next({ path: PATHS.verificationOrderConfirm, answer: { code: 0 } });
  const handover = counter.handOver(handedOver, false);
  counter.show(lookedAt);
  expect(await handover).toBe(true);
  expect(counter.store.getState().order).toBe(lookedAt);

  counter.show(handedOver);
  simulator.next({ path: PATHS.verificationOrderConfirm, answer: { code: 0 } });
  await counter.handOver(handedOver, false);
  expect(counter.store.getState().order).toMatchObject({ orderId: '1', isTaken: true });
});

test.each([
  ['whose answer was lost', { lost: true }, []],
  ['that its customer confirmed', { answer: { code: 1, msg: '该订单已核销' } }, ['该订单已核销']],
])('a meal %s shows as handed over', async (_, next, words) => {
  const order = waitingOrder();
  const counter = createVerification();
  counter.type(String(order?.shortNum));
  await counter.search();
  const [found] = counter.store.getState().orders;
  if (!order || !found) throw new Error('Nothing was found.');
  if (words.length) order.handover = { by: 'customer', at: new Date(), confirmType: '0' };
  simulator.next({ path: PATHS.verificationOrderConfirm, ...next });
  expect(await counter.handOver(found, false)).toBe(words.length === 0);
  await waitFor(() => expect(counter.store.getState().orders[0]?.isTaken).toBe(true));
  expect(tips.map(({ message }) => message)).toEqual(words);
});

test.each([
  ['an unknown code', undefined],
  ['an answer without an order', { code: 0, data: {} }],
  ['an order without its id', { code: 0, data: { pickUpCode: '5', isVerification: '0' } }],
])('%s opens no order, and the scanner goes on when that was read', async (_, answer) => {
  if (answer) simulator.next({ path: PATHS.verificationOrderDetail, answer });
  const counter = createVerification();
  const done = jest.fn();
  const lookup = counter.findByCode('nobody').then(done);
  while (tips.length === 0) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(done).not.toHaveBeenCalled();
  readTip();
  await lookup;
  expect(done).toHaveBeenCalledWith(false);
  expect(counter.store.getState().order).toBeUndefined();
});

test.each([
  [{ isVerification: '1', verificationUserType: '0' }, true, '订单已由用户完成取餐验证'],
  [{ isVerification: 1, verificationUserType: 2 }, true, '订单已由疾行客完成取餐验证'],
  [{ isVerification: true }, true, '订单已由商家完成取餐验证'],
  [{ isVerification: '7' }, false, '订单已由商家完成取餐验证'],
])('the order %j can no longer be taken', (fields, isTaken, text) => {
  const order = toFoundOrder(normalizeVerificationOrderItemFromApi({ orderId: '1', ...fields }));
  expect(order).toMatchObject({ isTaken, canBeTaken: false });
  expect(takenText(order)).toBe(text);
});
