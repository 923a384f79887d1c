import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { lastSevenDay } from './businessStatistics';

const simulator = useSimulator();

test('a day of sales has whole counts and amounts with two decimals, whatever was sent', async () => {
  await logInAs('13800138000');
  const day = { date: '20270101', orderNum: '1,234.9', income_amount: '1,234.5', costAmount: 7 };
  simulator.next({ path: PATHS.lastSevenDay, answer: { code: 0, data: [day, null] } });
  const nothing = {
    orderNum: '0',
    cost_amount: '0.00',
    packageAmount: '0.00',
    refund_amount: '0.00',
    income_amount: '0.00',
    deliveryOrderNum: '0',
    pickUpOrderNum: '0',
    eatInOrderNum: '0',
  };
  expect(await lastSevenDay()).toEqual({
    success: true,
    data: [
      {
        ...nothing,
        date: '20270101',
        orderNum: '1234',
        income_amount: '1234.50',
        cost_amount: '7.00',
      },
      nothing,
    ],
  });
  expect(simulator.log[0]?.data).toMatchObject({ isStoreSummary: 0, shopIds: '1068231' });
});
