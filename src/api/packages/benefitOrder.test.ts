import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import { benefitOrderInfo } from './benefitOrder';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const ORDER = { type: '1', price: 299, startTime: '2027-03-01', endTime: '2027-03-07' };
const posts = () => simulator.log.filter(({ path }) => path === PATHS.benefitOrderInfo);

test.each([
  ['deep down as JSON text', { flag: 1, data: { data: '{"orderId": 77}' } }, '77'],
  ['of 19 digits', '{"flag":1,"value":{"order_id":8010000001068231026}}', '8010000001068231026'],
  ['beside a status that is 0', { flag: 1, data: { status: '0', orderId: ' 5 ' } }, '5'],
  ['beside nothing else', { flag: 1, data: { orderId: 5, data: null } }, '5'],
])('an order is known by its id %s', async (_, answer, orderId) => {
  const text = typeof answer === 'string' ? answer : JSON.stringify(answer);
  simulator.next({ path: PATHS.benefitOrderInfo, text });
  expect(await benefitOrderInfo(ORDER)).toEqual({ success: true, data: { orderId } });
});

test.each([
  [{ flag: 1, data: { status: 1, msg: '名额已满', orderId: 5 } }, '名额已满'],
  [{ flag: 1, data: [] }, '创建订单失败'],
  [{ flag: 0 }, '创建订单失败'],
  [{ flag: 0, message: '已下架' }, '已下架'],
])('without an order (%j) the merchant reads %s', async (answer, message) => {
  simulator.next({ path: PATHS.benefitOrderInfo, answer });
  expect(await benefitOrderInfo(ORDER)).toEqual({ success: false, message });
});

test('an order is made also where nobody tells of the account', async () => {
  simulator.next({ path: PATHS.accountInfo, cut: true });
  simulator.next({ path: PATHS.benefitOrderInfo, answer: { flag: 1, data: { orderId: 5 } } });
  expect(await benefitOrderInfo(ORDER)).toEqual({ success: true, data: { orderId: '5' } });
  expect(posts().map(({ data }) => data.supplier_id)).toEqual(['1068231']);
});

test.each([1, 2])('no shop pays that was entered during look %i at the account', async (look) => {
  simulator.next({ path: PATHS.benefitOrderInfo, answer: { flag: 0, msg: '获取商家信息失败' } });
  if (look === 2) simulator.next({ path: PATHS.accountInfo });
  simulator.next({ path: PATHS.accountInfo, delay: 50 });
  const ordering = benefitOrderInfo(ORDER);
  const looks = () => simulator.log.filter(({ path }) => path === PATHS.accountInfo);
  while (looks().length < look) await new Promise(setImmediate);
  shopChanged.emit();
  await setShopId('1068232');
  expect(await ordering).toMatchObject({ success: false });
  expect(posts()).toHaveLength(look - 1);
});

test('an unknown shop is tried once more, when the account has another one by now', async () => {
  const answer = { flag: 0, message: '获取商家信息失败' };
  simulator.next({ path: PATHS.benefitOrderInfo, answer });
  expect(await benefitOrderInfo(ORDER)).toMatchObject({ message: '获取商家信息失败' });
  expect(posts()).toHaveLength(1);

  simulator.next({ path: PATHS.benefitOrderInfo, answer, delay: 100 });
  const ordering = benefitOrderInfo(ORDER);
  while (posts().length < 2) await new Promise(setImmediate);
  await setShopId('1068232');
  await ordering;
  expect(posts().map(({ data }) => data.supplier_id)).toEqual(['1068231', '1068231', '1068232']);
});
