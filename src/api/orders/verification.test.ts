/*
 * Checks the calls used when a meal is handed over at the counter: finding an order, confirming
 * it, calling the customer and listing today's orders. Most tests read the simulator's log to see
 * which of two possible fields was sent, because the calls choose between a phone number and a
 * code, or between an id and a code.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  normalizeVerificationOrderItemFromApi,
  notifyTake,
  todayOrder,
  verificationOrderConfirm,
  verificationOrderDetail,
  verificationOrderList,
} from './verification';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

// A mobile number needs both 11 characters and a leading 1. The second input has the length but
// starts with 2, the third starts with 1 but has 10 characters, so both are sent as pick-up codes.
test.each([
  ['13800138010', { consigneeTel: '13800138010' }],
  ['23800138010', { pickUpCode: '23800138010' }],
  ['1380013801', { pickUpCode: '1380013801' }],
])('the input %s is looked for as %j', async (input, fields) => {
  await verificationOrderList(input);
  expect(simulator.log[0]?.data).toEqual({
    ...fields,
    userType: '0',
    supplierId: '1068231',
    token: expect.any(String),
  });
});

test('an order is looked up by its id, else by a code, and handed over', async () => {
  // With an empty id the QR code is sent, here its empty default; with id '5' the code given
  // beside it is left out.
  await verificationOrderDetail('');
  await verificationOrderDetail('5', 'code');
  await verificationOrderConfirm('5', 1);
  const [byCode, byId, confirmed] = simulator.log.map((call) => call.data);
  expect(byCode).toMatchObject({ qrCode: '' });
  expect(byId).toMatchObject({ orderId: '5' });
  expect(byId).not.toHaveProperty('qrCode');
  expect(confirmed).toMatchObject({ userType: 0, confirmType: 1, orderId: '5' });
});

test('goods at the counter are names, numbers and prices', () => {
  const goods_list = [{ goodName: '可乐', good_num: 1, picture: 'p' }, null];
  // `picture` is dropped, and the null entry becomes an empty record, so the list keeps its
  // length.
  expect(normalizeVerificationOrderItemFromApi({ goods_list }).goodsList).toEqual([
    { good_name: '可乐', good_num: 1 },
    {},
  ]);
});

test('a customer is called by the number on the ticket or by the order', async () => {
  expect(await notifyTake({ takeCode: '' })).toEqual({
    success: false,
    message: '请输入订单编号',
  });
  // The check for a missing number comes before the request, so nothing was sent.
  expect(simulator.log).toEqual([]);

  await notifyTake({ takeCode: '', orderId: '9' });
  // When both are given, the number on the ticket wins and the order id is not sent.
  await notifyTake({ takeCode: '12', orderId: '9' });
  const [byOrder, byCode] = simulator.log.map((call) => call.data);
  expect(byOrder).toMatchObject({ orderId: '9' });
  expect(byCode).toMatchObject({ takeCode: '12' });
  expect(byCode).not.toHaveProperty('orderId');
});

test("today's orders come as a page only", async () => {
  const { todayOrder: path } = PATHS;
  const row = { order_id: 1, mark_code: 17, real_pay: '9.90', comment: 'x' };
  simulator.next({ path, answer: { code: 0, data: { list: [row] } } });
  // A bare list is not read here: `todayOrder` looks only under `list`, so the same row yields
  // nothing the second time.
  simulator.next({ path, answer: { code: 0, data: [row] } });
  // The id becomes text, `mark_code` and `real_pay` fill in for the missing `orderShortNum` and
  // `amount`, and `comment` is dropped.
  expect(await todayOrder()).toEqual({
    success: true,
    data: [{ orderId: '1', orderShortNum: 17, amount: '9.90' }],
  });
  expect(await todayOrder({ pageNo: 2 })).toEqual({ success: true, data: [] });
  expect(simulator.log[1]?.data).toMatchObject({ pageNo: 2, pageSize: 20 });
});
