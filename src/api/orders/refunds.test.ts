/*
 * Checks how refund answers are read and how a merchant's decision is put together. The readers
 * and the goods row are tested directly on plain records; the calls run against the simulated
 * service, which gives its queued answers in turn. Several cases pin down what must happen when an
 * answer is empty or holds an id too long for a number.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  buildRefundGoodsConfirmPayload,
  normalizeRefundDetailFromApi,
  refundDetailInfo,
  refundDetailProgress,
  refundOrderList,
} from './refunds';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('a refund detail keeps what it does not know, and reads numbers where they stand', () => {
  const detail = normalizeRefundDetailFromApi({
    complaint_id: '88',
    refund_type: '1',
    refund_amount: 12.5,
    real_amount: '12.50',
    refund_goods_list: [
      { number: '', good_num: 2, settlePrice: 'x', settle_price: 3.5, picture: 'p' },
      { good_num: 2, good_name: '可乐' },
    ],
    refundPicList: 'none',
  });
  expect(detail).toMatchObject({
    complaintId: 88,
    refundType: 1,
    refundAmount: 12.5,
    real_amount: '12.50',
  });
  // `real_amount` came as the text '12.50', and under that name only a real number is taken. The
  // field itself stays on the detail, as checked above.
  expect(detail.realAmount).toBeUndefined();
  expect(detail.refundPicList).toBeUndefined();
  // In the first item the empty `number` is not replaced by `good_num` 2, while the unreadable
  // `settlePrice` does give way to `settle_price` 3.5. `picture` is dropped, since goods keep only
  // the fields their reader names.
  expect(detail.refundGoodsList).toEqual([{ settlePrice: 3.5 }, { title: '可乐', number: 2 }]);
});

// In floating point 3 × 0.1 is 0.30000000000000004, so the first case fails without rounding to
// cents. The next two show that an amount already there wins over number times price, even when it
// is 0.
test.each([
  [
    { number: 3, settlePrice: 0.1 },
    { amount: 0.3, realAmount: 0.3 },
  ],
  [
    { number: 1, settlePrice: 3.5, amount: 10 },
    { amount: 10, realAmount: 10 },
  ],
  [
    { number: 1, settlePrice: 3.5, amount: 0, realAmount: 2 },
    { amount: 0, realAmount: 2 },
  ],
  [{}, { id: '', title: '', number: 0, amount: 0, settlePrice: 0, isGift: '', selected: 0 }],
])('the goods %j are decided on as %j', (item, row) => {
  expect(buildRefundGoodsConfirmPayload(item)).toMatchObject(row);
});

test('a page of refunds counts its rows when the service does not', async () => {
  const { refundOrderList: path } = PATHS;
  simulator.next({ path, answer: { code: 0, data: [{ orderId: 1 }] } });
  simulator.next({ path, answer: { code: 0, data: { list: [], total: '7' } } });
  // The bare list has no total, so its one row is counted; the next answer's '7' is passed on as
  // text.
  expect(await refundOrderList({ isNeedHandle: 1 })).toMatchObject({ total: 1 });
  expect(await refundOrderList({})).toMatchObject({ data: [], total: '7' });
  expect(simulator.log[0]?.data).toMatchObject({ isNeedHandle: '1', pageNo: '1', pageSize: '10' });
});

test('a refund has no blank step when the service sends nothing', async () => {
  const { refundDetailProgress: path } = PATHS;
  simulator.next({ path, answer: { code: 0, data: null } });
  // A single record in place of a list is read as one step.
  simulator.next({ path, answer: { code: 0, data: { title: '申请退款', handle_date: '12:01' } } });
  expect(await refundDetailProgress(88)).toEqual({ success: true, data: [] });
  expect(await refundDetailProgress(88)).toEqual({
    success: true,
    data: [{ title: '申请退款', handleDate: '12:01' }],
  });
  expect(simulator.log[0]?.data).toMatchObject({ complaintId: '88' });
});

// An id of 19 digits is beyond what a JavaScript number holds exactly. The answer is therefore
// queued as raw text, and the id has to come back digit for digit whether it was written bare or
// in quotes.
test('the decision on a refund goes to the customer who asked, however long the id', async () => {
  const complaintId = '1234567890123456789';
  for (const id of [complaintId, `"${complaintId}"`]) {
    simulator.next({
      path: PATHS.refundDetailInfo,
      text: `{"code":0,"data":{"complaint_id":${id},"orderId":${id}}}`,
    });
    expect((await refundDetailInfo(1)).data).toMatchObject({ complaintId, orderId: complaintId });
  }
});

// None of these values holds a refund, so the call must fail with a message and not succeed with a
// detail whose fields are all missing.
test.each([null, {}, [], 7])('the refund answer %j is no refund without goods', async (data) => {
  simulator.next({ path: PATHS.refundDetailInfo, answer: { code: 0, msg: 'ok', data } });
  expect(await refundDetailInfo(1)).toEqual({ success: false, message: '加载失败，请重试' });
});
