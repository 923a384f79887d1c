/*
 * Runs the order calls against a simulated service, with a fresh login before each test. Most
 * tests look at two sides: the request as the simulator logged it, and the result the readers made
 * of the answer. A test that needs a particular answer queues it with `simulator.next` before it
 * makes the call.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { getShopId, setShopId, setToken } from '../../session/session';
import {
  normalizeOrderListItemFromApi,
  orderInfo,
  orderList,
  orderPrint,
  orderStatusList,
  todoOrderList,
} from './orders';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('the filter travels as texts, and a page comes back with its total', async () => {
  const page = await orderList({ pageNo: 2, is_pick_up: 101, status: '0', order_id: null });
  expect(page.data).toHaveLength(10);
  expect(page).toMatchObject({ success: true, total: expect.any(Number) });
  expect(simulator.log[0]?.data).toEqual({
    is_pick_up: '101',
    pageNo: '2',
    pageSize: '10',
    status: '0',
    supplierId: await getShopId(),
    token: expect.any(String),
  });
});

// Each case gives the answer's data, the expected number of rows and the expected total. A null
// entry in a bare list still counts as a row, hence 2, and a total of 'x' reads as undefined, not
// as NaN.
test.each([
  [[{ orderId: 1 }, null], 2, undefined],
  [{ list: [{ orderId: 1 }], total: '35' }, 1, 35],
  [{ list: null, total: 'x' }, 0, undefined],
  [null, 0, undefined],
])('the page %j', async (data, rows, total) => {
  simulator.next({ path: PATHS.orderList, answer: { code: 0, data } });
  const page = await orderList({});
  expect([page.data?.length, page.success && page.total]).toEqual([rows, total]);
});

// Shows which field wins when a value has several names. `order_short_num` 12 alone fills both
// `mark_code` and `orderShortNum`, but 7 and 12 sent under those two names stay apart. A null
// `cancelFlag` or a blank description gives way to the other spelling.
test.each([
  [{ order_short_num: 12 }, { mark_code: 12, orderShortNum: 12 }],
  [
    { mark_code: 7, orderShortNum: 12 },
    { mark_code: 7, orderShortNum: 12 },
  ],
  [{ isPickUp: '3' }, { is_pick_up: 3 }],
  [{ cancelFlag: null, cancel_flag: '0' }, { cancelFlag: 0 }],
  [
    { status: '1001', userName: '张同学' },
    { status: '1001', userName: '张同学' },
  ],
  [{ create_time: 20260101 }, { create_time: '20260101', orderCreateTime: '20260101' }],
  [
    { prepareMealOverTimeDesc: ' ', prepare_meal_over_time_desc: ' 超时 ' },
    { prepareMealOverTimeDesc: '超时' },
  ],
])('the order row %j reads as %j', (row, item) => {
  expect(normalizeOrderListItemFromApi(row)).toMatchObject(item);
});

test('an answer without data is no list of one blank status', async () => {
  expect((await orderStatusList()).data).toContainEqual({
    status: 1001,
    statusDescription: '待出餐',
  });
  // Null data has to give an empty list; reading it as a row would offer a status without a number
  // or a name.
  simulator.next({ path: PATHS.orderStatusList, answer: { code: 0, msg: 'ok', data: null } });
  expect(await orderStatusList()).toEqual({ success: true, data: [] });
});

test('the goods of an order come with what was chosen for them', async () => {
  const attributeList = [{ goodName: '微辣', type: 2, attribute_list: [null] }];
  const answer = { code: 0, data: [{ good_name: '麻辣香锅', goodNum: 1, attributeList }] };
  simulator.next({ path: PATHS.orderInfo, answer });
  expect(await orderInfo('A/1')).toEqual({
    success: true,
    data: [
      {
        good_name: '麻辣香锅',
        good_num: 1,
        attributeList: [{ good_name: '微辣', type: '2', attributeList: [{}] }],
      },
    ],
  });
  // The id is part of the path, so its slash must be encoded or `A/1` would become two path
  // segments.
  expect(simulator.log[0]?.path).toBe(`${PATHS.orderInfo}A%2F1`);
});

test('the orders to make are asked for as numbers and texts', async () => {
  await todoOrderList({ deliveryDate: '20260302' });
  expect(simulator.log[0]?.data).toMatchObject({
    deliveryDate: '20260302',
    mealStatus: '0',
    pageNo: 1,
    pageSize: 10,
  });
});

test('a ticket is printed for the shop, or without one, but not without a login', async () => {
  const [order] = simulator.orderBook().orders;
  // The spaces around the id are trimmed before sending, so the order is still found.
  expect(await orderPrint(` ${order?.id} `)).toEqual({ success: true });
  expect(order?.prints).toHaveLength(1);

  // Without a shop, `supplierId` is left out, not sent empty. The keys are compared as a list
  // because their order counts for the sign.
  await setShopId('');
  await orderPrint(5);
  expect(Object.keys(simulator.log[1]?.data ?? {})).toEqual(['token', 'order_id']);

  // Without a token the call fails before any request, so the log stays at the two earlier ones.
  await setToken('');
  expect(await orderPrint(5)).toMatchObject({ success: false, message: '请先登录' });
  expect(simulator.log).toHaveLength(2);
});
