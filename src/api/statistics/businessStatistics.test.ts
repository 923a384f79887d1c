import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { lastSevenDay, packingGoodsSale, supplierGoods } from './businessStatistics';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('a day of sales has whole counts and amounts with two decimals, whatever was sent', async () => {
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

test('the tables ask for the last week unless told otherwise', async () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 5, 1), doNotFake: ['setImmediate', 'nextTick'] });
  const rows = [{ number: 4, cost_amount: ' ', amount: '7.5', costPrice: 'abc' }, null];
  simulator.next({ path: PATHS.supplierGoods, answer: { flag: 1, data: { list: rows } } });
  expect(await supplierGoods({ startDate: '' })).toEqual({
    success: true,
    data: [
      { goods_num: '4', cost_amount: '7.50', cost_price: 'abc' },
      { goods_num: '', cost_amount: '', cost_price: '' },
    ],
  });
  expect(simulator.log[0]?.data).toMatchObject({
    start_time: '20260226',
    startDate: '20260226',
    end_time: '20260305',
    endDate: '20260305',
    pageNo: 1,
    pageSize: 20,
  });
  jest.useRealTimers();
});

test.each([
  ['1,234.50', '1234.50'],
  [3, '3.00'],
  ['free', 'free'],
  [null, undefined],
])('packing that brought %p is told as %p', async (goods_amount, told) => {
  simulator.next({ path: PATHS.packinggoodssale, answer: { flag: 1, data: { goods_amount } } });
  expect(await packingGoodsSale()).toEqual({ success: true, data: { goods_amount: told } });
});
