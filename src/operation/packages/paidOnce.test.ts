import { OFFERS, type Offer } from '../../../simulator/packages/offers';
import { newPurchase, type Purchase } from '../../../simulator/packages/purchases';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { storePromotion } from '../../api/packages/benefits';
import { PATHS } from '../../net/paths';
import * as payment from '../../platform/payment';
import { createOrderPayment } from '../../settlement/packages/orderPayment';
import { markPayment } from '../../settlement/packages/paymentMarks';
import { addDays, startOfDay, toDashDay } from '../../util/days';
import { createBooking } from './booking';

jest.mock('../../platform/payment');
const { isWeChatInstalled, payWithWeChat } = jest.mocked(payment);

const simulator = useSimulator();
const tips = useTips();
beforeEach(async () => {
  jest.resetAllMocks();
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  isWeChatInstalled.mockResolvedValue(true);
  payWithWeChat.mockResolvedValue({ errCode: 0 });
  await logInAs('13800138000');
});

/**
 * What becomes of an order for the same days as an earlier one, for days that overlap, and for others. By the
 * columns: what this phone knows of the payment of the earlier one. By the rows: what the platform says of it;
 * "late" lists it as unpaid after its time, "unlisted" lists nothing yet.
 *
 * no: it is refused, and says which days are bought. old: the earlier one is gone on with. new: another one is
 * made. ?: before it is paid, the merchant is asked whether they have paid the earlier one. -: nothing is
 * ordered while nobody can look.
 */
const TABLE = `
           same               overlapping        apart
           none  tried  paid  none  tried  paid  none  tried  paid
waits      old   old?   no    new   new?   no    new   new    new
late       new   new?   no    new   new?   no    new   new    new
closed     new   new?   no    new   new?   no    new   new    new
unknown    new   new?   no    new   new?   no    new   new    new
paid       no    no     no    no    no     no    new   new    new
refunded   new   new    new   new   new    new   new   new    new
unlisted   new   old?   no    new   new?   no    new   new    new
silent     -     -      -     -     -      -     -     -      -
`;

const [, , ...ROWS] = TABLE.trim().split('\n');
const DAYS = { same: 40, overlapping: 46, apart: 47 };
const MARKS = ['none', 'tried', 'paid'] as const;
const STATUS: Record<string, string> = { closed: '2', unknown: '7', paid: '1', refunded: '3' };
const CASES = ROWS.flatMap((row) => {
  const [listed = '', ...ends] = row.trim().split(/ +/);
  return Object.entries(DAYS).flatMap(([days, from], block) =>
    MARKS.map((mark, column) => ({ listed, days, from, mark, end: ends[block * 3 + column] })),
  );
});

const day = (days: number) => addDays(startOfDay(new Date()), days);

function earlierOrder(): Purchase {
  const { shop, world } = simulator.world.at();
  const days = { start: toDashDay(day(40)), end: toDashDay(day(46)) };
  return newPurchase(shop, world, { offer: OFFERS[0] as Offer, price: 299, ...days });
}

/** Orders the package from that day on, and pays it. */
async function buy(from: number, earlier: Purchase, beforePaying = () => {}): Promise<string> {
  const booking = createBooking((await storePromotion()).data?.[0] ?? {});
  let id = '';
  await booking.choose(day(from), day(from + 6));
  let days = {};
  await booking.order((...ordered) => {
    [id, days] = ordered;
  });
  const isRefused = () => tips().join().includes('已购买该套餐');
  if (!id) return isRefused() ? 'no' : '-';

  const order = createOrderPayment(id, days);
  const close = order.start({ onBack: jest.fn(), onPaySuccess: jest.fn() });
  while (order.store.getState().isLoading) await new Promise(setImmediate);
  beforePaying();
  await order.pay();
  if (isRefused()) return 'no';
  const isAsked = payWithWeChat.mock.calls.length === 0;
  if (isAsked) {
    expect(tips().at(-1)).toContain(`上次支付（${earlier.start}至${earlier.end}）的结果还在确认中`);
    await tips.press('继续支付');
  }
  close();
  expect(payWithWeChat).toHaveBeenCalledTimes(1);
  return `${id === String(earlier.id) ? 'old' : 'new'}${isAsked ? '?' : ''}`;
}

test.each(CASES)('$listed, $days days, mark $mark: $end', async ({ listed, from, mark, end }) => {
  const earlier = earlierOrder();
  earlier.status = (STATUS[listed] ?? '0') as Purchase['status'];
  const { id, offer, start: start_date, end: end_date } = earlier;
  const booked = { benefit_name: offer.title, start_date, end_date };
  if (mark !== 'none') await markPayment(String(id), booked, mark);
  const next = (path: string, what: object) => simulator.next({ path, times: 9, ...what });
  if (listed === 'late') {
    const answer = { flag: 0, msg: '订单已关闭，请重新下单' };
    next(`${PATHS.benefitOrderBeforePayment}/${id}`, { answer });
  }
  if (listed === 'unlisted') next(PATHS.benefitPayRecord, { answer: { flag: 1, data: [] } });
  if (listed === 'silent') next(PATHS.benefitPayRecord, { cut: true });
  expect(await buy(from, earlier)).toBe(end);
});

test('an order that is not listed yet is not paid once another phone has bought one of its days', async () => {
  const earlier = earlierOrder();
  const { offer, start: start_date, end: end_date } = earlier;
  const data = [{ order_id: '7', status: '1', benefit_name: offer.title, start_date, end_date }];
  const hideNewest = () =>
    simulator.next({ path: PATHS.benefitPayRecord, answer: { flag: 1, data } });
  expect(await buy(46, earlier, hideNewest)).toBe('no');
});
