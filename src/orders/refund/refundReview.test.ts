import { logInAs, useSimulator } from '../../../test/simulator';
import { normalizeOrderListItemFromApi } from '../../api/orders/orders';
import { PATHS } from '../../net/paths';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import { refundRequestOf } from './refundRequest';
import { chosenAmount, createRefundReview, mostToRefund } from './refundReview';

const simulator = useSimulator();
const alerts: AlertRequest[] = [];
registerAlertPresenter((alert) => alerts.push(alert));

beforeEach(async () => {
  alerts.length = 0;
  await logInAs('13800138000');
});

const requestOf = (orderId: string) =>
  refundRequestOf(
    normalizeOrderListItemFromApi({
      orderId,
      complaintId: 5,
      refundGoodsList: [{ id: 1, title: '米饭', number: 3, settlePrice: 2.5 }],
    }),
  );

function answerDetail(detail: Record<string, unknown>) {
  simulator.next({ path: PATHS.refundDetailInfo, answer: { flag: 1, data: detail } });
}

async function openReview(detail: Record<string, unknown>) {
  const onDecided = jest.fn();
  const review = createRefundReview({ onDecided, reload: () => {} });
  answerDetail(detail);
  await review.openRefundDetail(requestOf('A'));
  return { review, onDecided };
}

const decisions = () => simulator.log.filter(({ path }) => path === PATHS.confirmRefund);
const confirm = () => alerts.at(-1)?.buttons.at(-1)?.onPress?.('');

const GOODS = [
  { id: 1, title: '香锅', number: 2, settlePrice: 3.5, amount: 6.5, realAmount: 6 },
  { id: 2, title: '米饭', number: 1, settlePrice: 0.1 },
];

test.each([
  ['agree', '1', '操作成功'],
  ['reject', '2', '已拒绝退款'],
] as const)('%s sends the goods as they were asked back', async (page, handleType, tip) => {
  const { review, onDecided } = await openReview({ complaintId: 0, refundGoodsList: GOODS });
  review.setOpinion('写给上一位顾客的话');
  review.writeReply(page);
  expect(review.store.getState().opinion).toBe('');
  review.setOpinion('抱歉');
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 1 } });
  await Promise.all([review.sendReply(), review.sendReply()]);

  expect(decisions()).toHaveLength(1);
  expect(decisions()[0]?.data).toMatchObject({
    orderId: 'A',
    complaintId: 0,
    handleType,
    replyContent: '抱歉',
    refundGoods: [
      { id: 1, number: 2, amount: 6.5, realAmount: 6 },
      { id: 2, number: 1, amount: 0.1, realAmount: 0.1 },
    ],
  });
  expect(alerts.at(-1)?.message).toBe(tip);
  expect(onDecided).toHaveBeenCalledTimes(1);
  expect(review.store.getState().request).toBeUndefined();
});

test('a decision on its way is not sent again by who leaves and comes back', async () => {
  const { review } = await openReview({ refundGoodsList: GOODS });
  simulator.next({ path: PATHS.confirmRefund, delay: 60, answer: { flag: 1 } });
  review.writeReply('agree');
  const decided = review.sendReply();
  review.close();
  answerDetail({ refundGoodsList: GOODS });
  await review.openRefundDetail(requestOf('A'));
  review.writeReply('reject');
  await review.sendReply();
  await decided;
  expect(decisions()).toHaveLength(1);
  expect(review.store.getState().request).toBeUndefined();
});

test('a part of the goods goes back at an amount that follows their number', async () => {
  const { review } = await openReview({ refundGoodsList: GOODS });
  review.changeGoods();
  const chosen = () => review.store.getState().lines;
  expect(chosenAmount(chosen())).toBe('7.10');

  const [pot] = chosen();
  if (!pot) throw new Error('goods expected');
  review.setNumber(pot, 1);
  expect(chosen().map((line) => mostToRefund(review.store.getState(), line))).toEqual([2, 1]);
  expect(chosenAmount(chosen())).toBe('3.60');

  review.refundChosenGoods();
  expect(decisions()).toHaveLength(0);
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 0, message: '余额不足' } });
  await confirm();
  expect(decisions()[0]?.data).toMatchObject({
    handleType: '3',
    complaintId: 5,
    refundGoods: [
      { id: 1, title: '香锅', number: 1, amount: 3.5, settlePrice: 3.5, realAmount: 3.5 },
      { id: 2, number: 1, amount: 0.1 },
    ],
  });
  expect(alerts.at(-1)?.message).toBe('余额不足');
  expect(review.store.getState().page).toBe('modify');
});

test.each([
  ['agree', '操作成功'],
  ['reject', '已拒绝退款'],
] as const)('a decision whose answer was lost is told as made: %s', async (page, tip) => {
  const order = simulator
    .orderBook()
    .orders.find(({ complaint }) => complaint?.state === 'waiting');
  if (!order?.complaint) throw new Error('Nobody wants money back.');
  const onDecided = jest.fn();
  const review = createRefundReview({ onDecided, reload: () => {} });
  await review.openRefundDetail({ ...requestOf(order.id), complaintId: order.complaint.id });
  review.writeReply(page);
  review.setOpinion('抱歉');
  simulator.next({ path: PATHS.confirmRefund, lost: true });
  await review.sendReply();
  expect([alerts.at(-1)?.message, onDecided.mock.calls.length]).toEqual([tip, 1]);
});

test.each([
  ['is refused', { flag: 0 }],
  ['comes without a payload', { flag: 1, msg: 'ok', data: null }],
  ['names no goods', { flag: 1, data: { orderId: 'A', refundGoodsList: [] } }],
])('when the detail %s, the goods of the list are decided on', async (_, answer) => {
  const { review } = await openReview({});
  simulator.next({ path: PATHS.refundDetailInfo, answer });
  await review.openRefundDetail(requestOf('A'));
  review.setOpinion('只给自己看的话');
  review.handToPlatform();
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 1 } });
  await confirm();
  expect(decisions()[0]?.data).toMatchObject({
    handleType: '4',
    replyContent: '',
    refundGoods: [{ id: 1, title: '米饭', number: 3, amount: 7.5 }],
  });
});

test('goods that are known by their names alone are not decided on without the detail', async () => {
  const { review } = await openReview({});
  simulator.next({ path: PATHS.refundDetailInfo, cut: true });
  await review.openRefundDetail({ ...requestOf('A'), refundGoodsList: [] });
  expect(alerts.at(-1)?.message).toBe('加载失败，请重试');
  review.writeReply('agree');
  await review.sendReply();
  expect(decisions()).toHaveLength(0);
});

test('a late decision leaves the review of the next request alone', async () => {
  const { review, onDecided } = await openReview({ refundGoodsList: GOODS });
  simulator.next({ path: PATHS.confirmRefund, delay: 40, answer: { flag: 1 } });
  review.writeReply('agree');
  const decided = review.sendReply();
  review.close();
  answerDetail({ refundGoodsList: GOODS });
  await review.openRefundDetail(requestOf('B'));
  await decided;
  expect(onDecided).toHaveBeenCalledWith(expect.objectContaining({ id: 'A' }));
  expect(alerts.at(-1)).toMatchObject({ title: '订单 A', message: '操作成功' });
  expect(review.store.getState().request?.id).toBe('B');
});

test('a detail that comes late is not taken for that of the next request', async () => {
  const { review } = await openReview({});
  simulator.next({
    path: PATHS.refundDetailInfo,
    delay: 20,
    answer: { flag: 1, data: { complaintId: 1 } },
  });
  const late = review.openRefundDetail(requestOf('A'));
  review.close();
  answerDetail({ complaintId: 2 });
  await review.openRefundDetail(requestOf('B'));
  await late;
  expect(review.store.getState()).toMatchObject({
    request: { orderId: 'B' },
    detail: { complaintId: 2 },
    isLoading: false,
  });
});

test('words written for one customer do not stand in the review of the next', async () => {
  const { review } = await openReview({ refundGoodsList: GOODS });
  review.changeGoods();
  review.setOpinion('米饭已经送出');
  review.close();
  await review.openRefundDetail(requestOf('B'));
  review.changeGoods();
  expect(review.store.getState().opinion).toBe('');
});
