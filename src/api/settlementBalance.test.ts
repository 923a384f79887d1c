/*
 * Covers the day's settlement, the list of its orders and the detail of one order, from the
 * arguments given to the fields sent and the records read. Answers with set contents are queued by
 * path before the call, and the log is read after it to see the request.
 */
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import {
  sdDetailOfOneDayList,
  sdSettlementOrderDetailV2,
  settleDayBalanceInfo,
} from './settlementBalance';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('the settlement of a day is found however deep it lies', async () => {
  const info = { settleInfo: { openOrderNum: '7', realIncome: '1,000' } };
  const answer = { flag: 1, data: { info }, bean: { businessAmount: 12.5 } };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer });
  expect(await settleDayBalanceInfo({ date: '2027-01-01', sysCode: ' ' })).toMatchObject({
    success: true,
    data: { openOrderNum: 7, incomeAmount: '1000.00', businessAmount: '12.5' },
  });
  expect(simulator.log[0]?.data).toEqual({
    token: expect.any(String),
    date: '20270101',
    supplierId: '1068231',
  });
});

test('a day that brought nothing says so', async () => {
  const data = { incomeAmount: 0, realIncome: 5 };
  simulator.next({ path: PATHS.settleDayBalanceInfo, answer: { flag: 1, data } });
  expect((await settleDayBalanceInfo({ date: '20270101' })).data?.incomeAmount).toBe('0.00');
});

test('the orders of a day come with whichever of their numbers is there', async () => {
  // The blank order_id is passed over for the next number, and 88 becomes text. The null row stays
  // as an empty record, so the rows keep their count.
  const list = [{ order_id: ' ', orderNo: 88, orderType: '1' }, null];
  const answer = { flag: 1, data: { list, totalCount: '35' } };
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer });
  expect(await sdDetailOfOneDayList({ date: '2027-01-01', order_type: 2 })).toEqual({
    success: true,
    data: [{ order_id: '88', order_type: 1 }, {}],
    total: 35,
  });
  expect(simulator.log[0]?.data).toMatchObject({ order_date: '20270101', order_type: 2 });
});

// A type that is no number is sent as 0, and a missing complaintInfoId as an empty string.
test.each([
  ['2', 2],
  ['x', 0],
])('an order of the type %p is asked for as %p', async (orderType, sent) => {
  await sdSettlementOrderDetailV2({ orderId: '9', orderType });
  expect(simulator.log[0]?.data).toMatchObject({ orderType: sent, complaintInfoId: '' });
});
