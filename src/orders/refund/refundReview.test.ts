import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { buildRefundGoodsConfirmPayload, confirmRefund } from '../../api/orders/refunds';
import { PATHS } from '../../net/paths';
import { registerToastPresenter } from '../../ui/toast';
import type { RefundRequestItem } from './refundRequest';
import { createRefundRequests } from './refundRequests';
import { chosenAmount } from './refundReview';
import { createRefundReviews } from './refundReviews';

const simulator = useSimulator();
const tips = useTips();
let requests: ReturnType<typeof createRefundRequests>;
let reviews: ReturnType<typeof createRefundReviews>;

beforeEach(async () => {
  await logInAs('13800138000');
  requests = createRefundRequests();
  reviews = createRefundReviews(requests);
  requests.followChanges();
  await requests.reload();
});

const waiting = () => requests.store.getState().items;
const shownPages = () => reviews.pages.store.getState().map(({ page }) => page.name);
const decisions = () =>
  simulator.log.filter(({ path }) => path === PATHS.confirmRefund).map(({ data }) => data);

/** Opens the review of a request, with another detail if need be. */
async function open(request?: RefundRequestItem, detail?: Record<string, unknown>) {
  if (!request) throw new Error('Nobody wants money back.');
  if (detail) {
    simulator.next({ path: PATHS.refundDetailInfo, answer: { flag: 1, data: detail } });
  }
  await reviews.open(request);
  const review = reviews.pages.store.getState()[0]?.page.review;
  if (!review) throw new Error('No page opened.');
  return review;
}

/** Three for 20.00 make 6.67 each, and 20.01 by the piece. */
const GOODS = [
  { id: 1, title: '香锅', number: 3, settlePrice: 6.67, amount: 20, realAmount: 19 },
  { id: 2, title: '米饭', number: 2, settlePrice: 0.1 },
];

test.each([
  ['agree', '1', '操作成功'],
  ['reject', '2', '已拒绝退款'],
] as const)('%s sends the goods as they were asked back, once', async (answer, handleType, tip) => {
  const [request] = waiting();
  const review = await open(request, { complaintId: 0, refundGoodsList: GOODS });
  review.setOpinion('抱歉');
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 1 } });
  await Promise.all([review.sendReply(answer), review.sendReply(answer)]);
  expect(decisions()).toMatchObject([
    {
      orderId: request?.orderId,
      complaintId: 0,
      handleType,
      replyContent: '抱歉',
      refundGoods: [
        { id: 1, number: 3, amount: 20, realAmount: 19 },
        { id: 2, number: 2, amount: 0.2, realAmount: 0.2 },
      ],
    },
  ]);
  expect([tips(), tips.titles()]).toEqual([[tip], ['提示']]);
  expect(shownPages()).toEqual([]);
  expect(waiting()).not.toContainEqual(request);
});

test('goods that are given back whole keep their amount, others are reckoned by the piece', async () => {
  const review = await open(waiting()[0], { refundGoodsList: GOODS });
  review.changeGoods();
  const lines = () => review.store.getState().lines;
  const setNumber = (index: number, number: number) => {
    const line = lines()[index];
    if (line) review.setNumber(line, number);
  };
  expect(chosenAmount(lines())).toBe('20.20');
  setNumber(0, 2);
  expect(chosenAmount(lines())).toBe('13.54');
  setNumber(0, 3);
  setNumber(1, 1);
  expect(chosenAmount(lines())).toBe('20.10');
  expect(lines().map(review.mostToRefund)).toEqual([3, 2]);

  review.refundChosenGoods();
  expect(decisions()).toEqual([]);
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 0, message: '余额不足' } });
  await tips.press('确定');
  expect(decisions()).toMatchObject([
    {
      handleType: '3',
      refundGoods: [
        { number: 3, amount: 20 },
        { number: 1, amount: 0.1 },
      ],
    },
  ]);
  // It can be tried again.
  expect([tips().at(-1), shownPages()]).toEqual(['余额不足', ['detail']]);
});

test.each([
  ['dishes beside packing', GOODS, '20.20', '3.00', [1, 2]],
  ['packing alone', [], '3', undefined, [7]],
])('who agrees to give back %s reads what is sent', async (_, goods, total, packing, ids) => {
  const review = await open(waiting()[0], {
    refundAmount: packing ? 23.2 : 3,
    refundGoodsList: goods,
    packingGoodsList: [{ id: 7, title: '餐盒费', number: 3, settlePrice: 1 }],
  });
  expect([review.refundTotal(), review.packingTotal()]).toEqual([total, packing]);
  simulator.next({ path: PATHS.confirmRefund, answer: { flag: 1 } });
  await review.sendReply('agree');
  expect(decisions()).toMatchObject([{ refundGoods: ids.map((id) => ({ id })) }]);
});

test('nobody agrees to a refund whose goods are unknown', async () => {
  const [request] = waiting();
  const review = await open(request && { ...request, refundGoodsList: [] }, { complaintId: 1 });
  await review.sendReply('agree');
  expect([tips(), decisions()]).toEqual([['未读到退款商品，请返回重试，或移交平台审核'], []]);
});

test('a decision on its way is not sent again by who leaves and comes back', async () => {
  const [request] = waiting();
  const first = await open(request);
  simulator.next({ path: PATHS.confirmRefund, delay: 60, answer: { flag: 1 } });
  const decided = first.sendReply('agree');
  reviews.pages.close();
  const second = await open(request);
  await second.sendReply('reject');
  await decided;
  expect(decisions()).toHaveLength(1);
  expect(shownPages()).toEqual([]);
});

test('a late decision leaves the review of the next request alone', async () => {
  const [request, next] = waiting();
  const review = await open(request);
  simulator.next({ path: PATHS.confirmRefund, delay: 40 });
  const decided = review.sendReply('agree');
  await open(next);
  await decided;
  expect(reviews.pages.store.getState()[0]?.page.review.request).toEqual(next);
});

test.each([
  ['agree', undefined, '操作成功'],
  ['reject', undefined, '已拒绝退款'],
  ['agree', 'reject', '该退款申请已处理：已拒绝退款'],
  ['agree', 'some', /^该退款申请已处理：已同意退款￥\d+\.\d\d$/],
  ['reject', 'agree', /^该退款申请已处理：已同意退款￥\d+\.\d\d$/],
] as const)(
  'after a lost answer to "%s", what others decided (%s) is not told as its own',
  async (answer, others, tip) => {
    const request = waiting().find(
      ({ id, refundGoodsList }) =>
        refundGoodsList.length > 1 && !simulator.orderBook().find(id).complaint?.fixed,
    );
    const review = await open(request);
    if (others) await decideElsewhere(request, others);
    simulator.next({
      path: PATHS.confirmRefund,
      lost: others === undefined,
      cut: others !== undefined,
    });
    await review.sendReply(answer);
    expect(tips()).toEqual([typeof tip === 'string' ? tip : expect.stringMatching(tip)]);
    expect(shownPages()).toEqual([]);
  },
);

test('a request is known to be with the platform, though no answer came', async () => {
  const review = await open(waiting()[0]);
  simulator.next({ path: PATHS.confirmRefund, lost: true });
  review.handToPlatform();
  await tips.press('确定');
  expect(tips().at(-1)).toBe('操作成功');
  expect(shownPages()).toEqual([]);
});

test('who comes second to a request reads why, and the page closes', async () => {
  const [request] = waiting();
  const review = await open(request);
  await decideElsewhere(request, 'reject');
  await review.sendReply('agree');
  while (shownPages().length > 0) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(tips()).toEqual(['该退款申请已处理']);
});

test('who reads a request that a colleague decides is told why the page closes', async () => {
  const toasts: string[] = [];
  const end = registerToastPresenter((text) => toasts.push(text));
  const [request] = waiting();
  await open(request);
  await decideElsewhere(request, 'reject');
  await requests.reload();
  end();
  expect([shownPages(), toasts]).toEqual([[], ['该退款申请已处理']]);
});

test.each([
  ['is refused', { flag: 0 }],
  ['comes without a payload', { flag: 1, msg: 'ok', data: null }],
  ['names no goods', { flag: 1, data: { orderId: 'A', refundGoodsList: [] } }],
])('when the detail %s, the goods of the list are decided on', async (_, answer) => {
  simulator.next({ path: PATHS.refundDetailInfo, answer });
  const review = await open(waiting()[0]);
  review.setOpinion('只给自己看的话');
  review.handToPlatform();
  await tips.press('确定');
  const refundGoods = review.request.refundGoodsList.map(({ id, title }) => ({ id, title }));
  expect(decisions()).toMatchObject([{ handleType: '4', replyContent: '', refundGoods }]);
});

test('goods that are known by their names alone are not decided on without the detail', async () => {
  const [request] = waiting();
  simulator.next({ path: PATHS.refundDetailInfo, cut: true });
  const review = await open(request && { ...request, refundGoodsList: [] });
  expect(tips()).toEqual(['加载失败，请重试']);
  await review.sendReply('agree');
  expect(decisions()).toEqual([]);
});

/** On another phone of the shop; "some" gives back the first of the goods only. */
async function decideElsewhere(
  request: RefundRequestItem | undefined,
  answer: 'agree' | 'reject' | 'some',
) {
  const { orderId = '', complaintId = 0, refundGoodsList = [] } = request ?? {};
  const goods = refundGoodsList.map((line, index) =>
    answer === 'some' && index > 0 ? { ...line, number: 0, amount: 0 } : line,
  );
  await confirmRefund({
    orderId,
    complaintId,
    replyContent: '',
    handleType: ({ agree: '1', reject: '2', some: '3' } as const)[answer],
    refundGoods: goods.map(buildRefundGoodsConfirmPayload),
  });
}
