import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { sdDetailOfOneDayList, sdSettlementOrderDetailV2 } from './settledOrders';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('the orders of a day come with whichever of their numbers is there', async () => {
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

test.each([
  ['2', 2],
  ['x', 0],
])('an order of the type %p is asked for as %p', async (orderType, sent) => {
  await sdSettlementOrderDetailV2({ orderId: '9', orderType });
  expect(simulator.log[0]?.data).toMatchObject({ orderType: sent, complaintInfoId: '' });
});
