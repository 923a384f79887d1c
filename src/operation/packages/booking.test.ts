import { OFFERS, type Offer } from '../../../simulator/packages/offers';
import { purchasesOf } from '../../../simulator/packages/purchases';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storePromotion } from '../../api/packages/benefits';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { addDays, startOfDay } from '../../util/days';
import { createBooking } from './booking';
import { barePrice, daysOf, isForSale, priceText } from './offer';

const simulator = useSimulator();
const told = jest.fn();
const onOrdered = jest.fn();
const orderedIds = () => onOrdered.mock.calls.map(([id]) => id);
beforeEach(async () => {
  jest.resetAllMocks();
  registerAlertPresenter(({ message }) => told(message));
  await logInAs('13800138000');
});

const inDays = (days: number) => addDays(startOfDay(new Date()), days);

async function firstBooking() {
  const offer = (await storePromotion()).data?.[0];
  if (!offer) throw new Error('There is no package.');
  return createBooking(offer);
}

test('a package is ordered once for free days; taken ones are refused', async () => {
  const booking = await firstBooking();
  const before = purchasesOf(simulator.world.at()).length;
  await booking.order(onOrdered);
  await booking.choose(inDays(8), inDays(8));
  await booking.order(onOrdered);
  expect(told.mock.calls).toEqual([['请选择开始时间'], ['所选日期已被预订，请重新选择']]);
  expect(onOrdered).not.toHaveBeenCalled();

  await booking.choose(inDays(40), inDays(46));
  await Promise.all([booking.order(onOrdered), booking.order(onOrdered)]);
  const purchases = purchasesOf(simulator.world.at());
  expect(purchases).toHaveLength(before + 1);
  expect(orderedIds()).toEqual([String(purchases[0]?.id)]);
});

test('an order whose answer was lost is gone on with, also from another page', async () => {
  const count = purchasesOf(simulator.world.at()).length;
  const booking = await firstBooking();
  await booking.choose(inDays(40), inDays(46));
  simulator.next({ path: PATHS.benefitOrderInfo, lost: true });
  await booking.order(onOrdered);
  const later = await firstBooking();
  await later.choose(inDays(40), inDays(46));
  await later.order(onOrdered);
  const purchases = purchasesOf(simulator.world.at());
  expect(purchases).toHaveLength(count + 1);
  expect(orderedIds()).toEqual([String(purchases[0]?.id), String(purchases[0]?.id)]);

  await later.choose(inDays(50), inDays(56));
  await later.order(onOrdered);
  expect(purchasesOf(simulator.world.at())).toHaveLength(count + 2);
});

test('an unpaid order keeps its own price, and only once it is paid no other may share a day', async () => {
  const booking = await firstBooking();
  await booking.choose(inDays(40), inDays(46));
  await booking.order(onOrdered);
  const purchases = purchasesOf(simulator.world.at());
  const [unpaid] = purchases;
  if (unpaid) unpaid.price = 259;
  await booking.choose(inDays(40), inDays(46));
  expect(booking.store.getState().gear?.discount_desc).toBe('¥259.00');

  const count = purchases.length;
  await booking.choose(inDays(46), inDays(52));
  await booking.order(onOrdered);
  expect(purchases).toHaveLength(count + 1);
  for (const purchase of purchases) purchase.status = '1';
  await booking.choose(inDays(46), inDays(52));
  await booking.order(onOrdered);
  expect(purchases).toHaveLength(count + 1);
  expect(told).toHaveBeenCalledWith(expect.stringContaining('日期重叠'));
});

test('an order whose time is over is ordered anew, also while the platform lists it as unpaid', async () => {
  const booking = await firstBooking();
  await booking.choose(inDays(40), inDays(46));
  await booking.order(onOrdered);
  const [{ id } = { id: '' }] = purchasesOf(simulator.world.at());
  const answer = { flag: 0, msg: '订单已关闭，请重新下单' };
  simulator.next({ path: `${PATHS.benefitOrderBeforePayment}/${id}`, answer });
  await booking.order(onOrdered);
  const [next, first] = purchasesOf(simulator.world.at());
  expect(orderedIds()).toEqual([String(first?.id), String(next?.id)]);
});

test('without its days the calendar stays closed: taken ones would look free', async () => {
  const booking = await firstBooking();
  simulator.next({ path: PATHS.benefitTime, cut: true });
  await booking.openCalendar();
  expect(booking.store.getState().isPicking).toBe(false);
  expect(told).toHaveBeenCalledTimes(1);

  await booking.openCalendar();
  booking.closeCalendar();
  const { days } = booking.store.getState();
  simulator.next({ path: PATHS.benefitTime, cut: true });
  await booking.openCalendar();
  expect(booking.store.getState()).toMatchObject({ isPicking: true, days });
});

test('a package is ordered while its calendar hangs, which then stays closed', async () => {
  const booking = await firstBooking();
  await booking.choose(inDays(40), inDays(46));
  simulator.next({ path: PATHS.benefitTime, delay: 100 });
  const opening = booking.openCalendar();
  await booking.order(onOrdered);
  expect(onOrdered).toHaveBeenCalledTimes(1);
  await opening;
  expect(booking.store.getState().isPicking).toBe(false);
});

test('the price of other days never stands beside the chosen ones', async () => {
  const booking = await firstBooking();
  const price = (text: string) => ({ code: 0, data: { discount_desc: text } });
  simulator.next({ path: PATHS.benefitByType, answer: price('¥1'), delay: 60 });
  simulator.next({ path: PATHS.benefitByType, answer: price('¥2') });
  await Promise.all([
    booking.choose(inDays(40), inDays(46)),
    booking.choose(inDays(50), inDays(56)),
  ]);
  expect(booking.store.getState().gear?.discount_desc).toBe('¥2');

  simulator.next({ path: PATHS.benefitByType, cut: true });
  await booking.choose(inDays(60), inDays(66));
  expect(booking.store.getState().gear?.discount_desc).toBe('价格以支付页为准');
});

test('where the price of a package has changed, the next press goes by the new one', async () => {
  const booking = await firstBooking();
  await booking.choose(inDays(40), inDays(46));
  const [offer] = OFFERS as [Offer];
  const { price } = offer;
  offer.price = price + 20;
  try {
    await booking.order(onOrdered);
    while (!booking.store.getState().gear) await new Promise(setImmediate);
    await booking.order(onOrdered);
  } finally {
    offer.price = price;
  }
  expect(told.mock.calls).toEqual([['套餐价格已变化，请刷新后重试']]);
  expect(onOrdered).toHaveBeenCalledTimes(1);
});

test.each([
  [{ price: '¥ 99', day: '0' }, '99', '¥ 99', 7],
  [{ price: '99', day: '3' }, '99', '¥99', 3],
  [{ price: '99' }, '99', '¥99', 7],
])('%j costs %s, shown as %s, for %p days', (offer, bare, shown, days) => {
  expect([barePrice(offer), priceText(offer), daysOf(offer)]).toEqual([bare, shown, days]);
  expect(isForSale(offer)).toBe(false);
  expect(isForSale({ ...offer, type: '1' })).toBe(true);
});
