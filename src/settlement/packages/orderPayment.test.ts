/*
 * Runs payments of an order against the simulated platform, with WeChat mocked and the clock in
 * the tests' hands. The tests watch what the user is told, what the store holds and whether
 * success is reported, while WeChat, the cashier or the platform answers late, wrongly or not at
 * all. Two rules stand behind much of it: nobody is led to pay twice unasked, and a payment that
 * came through is not called failed or expired.
 */
import { OFFERS, type Offer } from '../../../simulator/packages/offers';
import { newPurchase, type Purchase } from '../../../simulator/packages/purchases';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storage } from '../../../test/storage';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import * as payment from '../../platform/payment';
import type { WeChatPayAnswer } from '../../platform/weChatPayment';
import { shopChanged } from '../../session/appEvents';
import {
  notifyInAppWebViewDismissed,
  registerInAppWebViewPresenter,
} from '../../ui/webPages/webPages';
import { createOrderPayment } from './orderPayment';
import { markedPayments, markPayment } from './paymentMarks';
import { fetchPurchases } from './purchases';

jest.mock('../../platform/payment');
const { isWeChatInstalled, payWithWeChat } = jest.mocked(payment);

const simulator = useSimulator();
const tips = useTips();
const ways = { onBack: jest.fn(), onPaySuccess: jest.fn() };
const cashier = jest.fn();
const TIMEOUT = '支付超时请重新下单';
const MINUTE = 60_000;
const [OFFER] = OFFERS as [Offer];
const BOOKED = { benefit_name: OFFER.title, start_date: '2099-01-01', end_date: '2099-01-07' };

let purchase: Purchase;
beforeEach(async () => {
  // The reset also drops the answers given to mocks, so isWeChatInstalled gets its usual yes after
  // it.
  jest.resetAllMocks();
  // setImmediate stays real because settled waits on it; a faked one would not fire while the
  // clock stands.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  registerInAppWebViewPresenter(cashier);
  isWeChatInstalled.mockResolvedValue(true);
  await logInAs('13800138000');
  const { shop, world } = simulator.world.at();
  purchase = newPurchase(shop, world, {
    offer: OFFER,
    price: 299,
    start: BOOKED.start_date,
    end: BOOKED.end_date,
  });
});

/**
 * Opens the purchase as the screen does and waits for the order to load. close is what start
 * returned, and state reads the store at the moment it is called.
 */
async function opened() {
  const order = createOrderPayment(String(purchase.id), BOOKED);
  const close = order.start(ways);
  await settled();
  return { ...order, close, state: order.store.getState };
}

/** The simulator answers between real turns of the loop, while jest's clock stands. */
async function settled() {
  for (let turn = 0; turn < 30; turn += 1) await new Promise(setImmediate);
}

/**
 * Runs the timers that are due, then lets the requests they began be answered. Two passes are not
 * the same as one of their total length, since answers arrive between them.
 */
async function pass(time: number) {
  jest.advanceTimersByTime(time);
  await settled();
}

// No answer, a failed look and a plain no each have their own message, and none of them reaches
// payWithWeChat.
test.each([
  [async () => undefined, '当前版本暂不支持微信支付，请换一种支付方式'],
  [() => Promise.reject(new Error()), '无法检测微信是否安装，请确认已安装微信后重试'],
  [async () => false, '请先安装微信'],
])('nobody is led to a WeChat that is not there', async (look, message) => {
  isWeChatInstalled.mockImplementation(look);
  const order = await opened();
  await order.pay();
  expect(tips()).toEqual([message]);
  expect(payWithWeChat).not.toHaveBeenCalled();
});

test.each([
  [{ errCode: -2 }, '已取消支付'],
  [{ errCode: -1, errStr: '签名错误' }, '签名错误'],
  [{ errCode: -1 }, '微信支付失败'],
  [new Error('当前版本不支持微信支付'), '当前版本不支持微信支付'],
])('WeChat answers %j, and the order stays to be paid', async (answer, message) => {
  payWithWeChat.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  const order = await opened();
  // Two presses at once have to make one payment and one tip.
  await Promise.all([order.pay(), order.pay()]);
  expect(tips()).toEqual([message]);
  expect(payWithWeChat).toHaveBeenCalledTimes(1);
  expect(order.state()).toMatchObject({ isPaying: false, secondsLeft: 15 * 60 });
  expect(ways.onPaySuccess).not.toHaveBeenCalled();
});

test('a payment that succeeds just after its time is waited for', async () => {
  // The promise hands out its resolver at once, so the test decides when WeChat speaks.
  let answer = (_: WeChatPayAnswer) => {};
  payWithWeChat.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const order = await opened();
  const paying = order.pay();
  await settled();
  // The time runs out while WeChat still owes its answer: the countdown stands at 0, but no
  // timeout is told.
  await pass(15 * MINUTE);
  expect(order.state().secondsLeft).toBe(0);
  answer({ errCode: 0 });
  await paying;
  expect(ways.onPaySuccess).toHaveBeenCalledWith('299.00', String(purchase.id));
  await pass(MINUTE);
  expect(tips()).toEqual([]);
});

test('a time that ends while the purchases are looked into ends the payment, too', async () => {
  const order = await opened();
  await pass(15 * MINUTE - 10_000);
  // Ten seconds are left when pay asks for the purchases, and that answer takes twenty. The first
  // pass ends the time, the second brings the answer, and WeChat must not open any more.
  simulator.next({ path: PATHS.benefitPayRecord, delay: 20_000 });
  void order.pay();
  await settled();
  await pass(10_000);
  await pass(10_000);
  expect(payWithWeChat).not.toHaveBeenCalled();
  expect([order.state().isPaying, tips()]).toEqual([false, [TIMEOUT]]);
});

test('after an hour in the pocket the time is up at once', async () => {
  const order = await opened();
  // Moves the clock without running timers, as if the app had slept. The next tick must reckon
  // from the clock; taking one second from 900 would leave 899.
  jest.setSystemTime(Date.now() + 60 * MINUTE);
  await pass(1000);
  expect(order.state().secondsLeft).toBe(0);
  expect(tips()).toEqual([TIMEOUT]);
});

test('nobody is told to order anew who pays at the cashier, or has paid there', async () => {
  const order = await opened();
  // This way leads to the cashier's web page and not to WeChat.
  order.choose('5');
  await order.pay();
  expect(cashier).toHaveBeenCalledWith({
    url: expect.stringContaining(`h5pay?order_id=${purchase.id}`),
  });
  // The cashier is still open when the time ends, so nobody is told to order anew. Its closing
  // then makes the payment look whether the purchase is paid.
  await pass(15 * MINUTE);
  expect(tips()).toEqual([]);
  purchase.status = '1';
  notifyInAppWebViewDismissed();
  await settled();
  expect(ways.onPaySuccess).toHaveBeenCalled();
  expect(tips()).toEqual([]);
});

test.each([
  ['as the cashier closes', 0],
  ['at the next press, where nobody answered before', 1],
])('what was paid at the cashier is known %s', async (_, lostLooks) => {
  const order = await opened();
  order.choose('5');
  await order.pay();
  purchase.status = '1';
  // The look at the closing is lost, so the next press has to look first; it finds the order paid
  // and reports success once.
  if (lostLooks) simulator.next({ path: PATHS.benefitPayRecord, cut: true });
  notifyInAppWebViewDismissed();
  await settled();
  if (lostLooks) await order.pay();
  expect(ways.onPaySuccess).toHaveBeenCalledTimes(1);
  expect(tips()).toEqual([]);
});

test('while nobody can ask whether it is paid, nobody is told to order anew', async () => {
  const order = await opened();
  order.choose('5');
  await order.pay();
  purchase.status = '1';
  // With these looks lost, the end of the time proves neither success nor expiry. Once a later
  // look is answered, it finds the payment.
  simulator.next({ path: PATHS.benefitPayRecord, cut: true, times: 3 });
  notifyInAppWebViewDismissed();
  await settled();
  await pass(15 * MINUTE);
  expect(ways.onPaySuccess).not.toHaveBeenCalled();
  await pass(3000);
  expect(ways.onPaySuccess).toHaveBeenCalled();
  expect(tips()).toEqual([]);
});

test('who comes back from a WeChat that never answers pays again only after a question', async () => {
  payWithWeChat.mockReturnValue(new Promise(() => {}));
  const order = await opened();
  // Not awaited: WeChat gives no answer, and the test has to go on to comeBack.
  void order.pay();
  await settled();
  order.comeBack();
  await pass(3000);
  // Three seconds after the return the button is free again, while isUnsure keeps the doubt.
  expect(order.state()).toMatchObject({ isPaying: false, isUnsure: true });

  await order.pay();
  // This press only asked; WeChat is called a second time after "继续支付" is pressed.
  expect(payWithWeChat).toHaveBeenCalledTimes(1);
  void tips.press('继续支付');
  await settled();
  expect(payWithWeChat).toHaveBeenCalledTimes(2);
  purchase.status = '1';
  order.comeBack();
  await pass(3000);
  expect(ways.onPaySuccess).toHaveBeenCalled();
});

test('a payment of which WeChat brings no word is no failure where it came through', async () => {
  payWithWeChat.mockImplementation(async () => {
    // The platform counts the purchase as paid before the error is thrown, so success is reported
    // and the error is not told.
    purchase.status = '1';
    throw new Error('Network request failed');
  });
  await (await opened()).pay();
  expect([ways.onPaySuccess.mock.calls.length, tips()]).toEqual([1, []]);
});

test.each(['the same page', 'the order that is opened again'])(
  'a payment that is cancelled late ends no doubt about the next one, of %s',
  async (next) => {
    // Holds the resolver of each payment in order, so the first can be cancelled while the second
    // is open.
    const answers: ((answer: WeChatPayAnswer) => void)[] = [];
    payWithWeChat.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
    const first = await opened();
    void first.pay();
    await settled();
    first.comeBack();
    await pass(3000);
    if (next !== 'the same page') first.close();
    const order = next === 'the same page' ? first : await opened();
    await order.pay();
    void tips.press('继续支付');
    await settled();
    // Cancels the first payment only. The doubt about the second and its mark "tried" must outlast
    // this.
    answers[0]?.({ errCode: -2 });
    await settled();
    order.comeBack();
    await pass(3000);
    expect(answers).toHaveLength(2);
    expect(order.state()).toMatchObject({ isPaying: false, isUnsure: true });
    expect([...(await markedPayments()).values()]).toMatchObject([{ mark: 'tried' }]);
  },
);

test('who cancels a second payment may still have paid with the first', async () => {
  payWithWeChat.mockReturnValueOnce(new Promise(() => {}));
  payWithWeChat.mockResolvedValue({ errCode: -2 });
  const order = await opened();
  void order.pay();
  await settled();
  order.comeBack();
  await pass(3000);
  await order.pay();
  void tips.press('继续支付');
  await settled();
  expect(tips().at(-1)).toBe('已取消支付');
  // The cancel settles the second payment alone; the first never answered, so the doubt stays.
  expect(order.state()).toMatchObject({ isPaying: false, isUnsure: true });
});

test('of two payments that end at once neither is forgotten', async () => {
  // If both read the marks before either wrote, the later write would lose the other's mark.
  await Promise.all([markPayment('1', BOOKED, 'tried'), markPayment('2', BOOKED, 'paid')]);
  expect([...(await markedPayments()).keys()]).toEqual(['1', '2']);
});

test('on a full phone payments are remembered, and forgotten, until there is room again', async () => {
  const marked = async () => [...(await markedPayments()).keys()];
  await markPayment('1', BOOKED, 'tried');
  // Writes fail from here until mockRestore, yet markedPayments must still tell what was marked
  // and forgotten meanwhile.
  const setItem = jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('full'));
  await markPayment('2', BOOKED, 'tried');
  expect(await marked()).toEqual(['1', '2']);
  // Undefined in place of a mark forgets the payment.
  await markPayment('1', BOOKED, undefined);
  expect(await marked()).toEqual(['2']);
  setItem.mockRestore();
  await markPayment('3', BOOKED, 'tried');
  expect(await marked()).toEqual(['2', '3']);
});

test('a payment is remembered by its order: opened again, it is not called expired', async () => {
  payWithWeChat.mockReturnValue(new Promise(() => {}));
  const first = await opened();
  void first.pay();
  await settled();
  first.close();

  // This payment has a store of its own; what it knows of the first attempt comes from the mark
  // kept under the order's id.
  const again = await opened();
  await pass(15 * MINUTE);
  await again.pay();
  expect(payWithWeChat).toHaveBeenCalledTimes(1);
  purchase.status = '1';
  await pass(3000);
  expect(ways.onPaySuccess).toHaveBeenCalledWith('299.00', String(purchase.id));
  expect(tips()).toEqual([]);
});

test('the wait for a cancelled payment does not end that of the next one', async () => {
  let answer = (_: WeChatPayAnswer) => {};
  payWithWeChat.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  payWithWeChat.mockReturnValue(new Promise(() => {}));
  const order = await opened();
  const paying = order.pay();
  await settled();
  order.comeBack();
  answer({ errCode: -2 });
  await paying;
  void order.pay();
  await settled();
  // The wait that comeBack began belongs to the first payment, which was cancelled. When it runs
  // out, the second must still count as running, so the press below opens no third.
  await pass(3000);
  await order.pay();
  expect(payWithWeChat).toHaveBeenCalledTimes(2);
});

test('of two orders that share a day only one is paid', async () => {
  const { shop, world } = simulator.world.at();
  const days = { start: '2099-01-07', end: '2099-01-13' };
  // The two orders overlap on 2099-01-07 alone, the last day of one and the first of the other.
  newPurchase(shop, world, { ...purchase, ...days }).status = '1';
  await (await opened()).pay();
  expect(payWithWeChat).not.toHaveBeenCalled();
  expect(tips()).toEqual([expect.stringContaining('2099-01-07至2099-01-13已购买该套餐')]);
});

test('what is paid after its page was left counts, before the platform has heard of it', async () => {
  let answer = (_: WeChatPayAnswer) => {};
  payWithWeChat.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const order = await opened();
  const paying = order.pay();
  await settled();
  order.close();
  answer({ errCode: 0 });
  await paying;
  const shown = async () => (await fetchPurchases()).data?.[0]?.status;
  // The platform still says "0", but the payment marked as paid makes fetchPurchases show "1".
  expect([purchase.status, await shown()]).toEqual(['0', '1']);
  // Its time has ended before the platform has heard of it.
  purchase.status = '2';
  expect(await shown()).toBe('1');
  // Twenty-five hours later the mark no longer outweighs the platform's own "2".
  jest.setSystemTime(Date.now() + 25 * 60 * MINUTE);
  expect(await shown()).toBe('2');
});

test('a payment does not begin on a page that was left, or in another shop', async () => {
  const order = await opened();
  const paying = order.pay();
  // The page closes while pay is still waiting for its first answers, so pay has to check again
  // after them, before it opens WeChat.
  order.close();
  await paying;
  const other = await opened();
  const payingThere = other.pay();
  shopChanged.emit();
  await payingThere;
  expect(payWithWeChat).not.toHaveBeenCalled();
});

test.each([
  [{ flag: 1, data: {} }, '支付数据解析失败'],
  [{ flag: 0, message: '' }, '获取支付信息失败'],
])('an order that comes as %j cannot be paid: %s', async (answer, message) => {
  // Only the first request gets this answer. The load below reaches the simulator's usual one, and
  // the order then replaces the failure.
  simulator.next({ path: `${PATHS.benefitOrderBeforePayment}/`, answer });
  const order = await opened();
  expect(order.state()).toMatchObject({ isLoading: false, failure: { message } });
  void order.load();
  await settled();
  expect(order.state()).toMatchObject({ failure: undefined, order: { amount: '299.00' } });
});
