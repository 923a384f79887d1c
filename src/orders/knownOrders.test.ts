import { allLines, askForRefund } from '../../simulator/orders/moneyBack';
import { logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { cancelOrder, changeEndMeal, gladeConfirmDelivery, markTake } from '../api/orders/orders';
import {
  buildRefundGoodsConfirmPayload,
  confirmRefund,
  type RefundHandleType,
  refundDetailInfo,
} from '../api/orders/refunds';
import {
  notifyTake,
  verificationOrderConfirm,
  verificationOrderDetail,
} from '../api/orders/verification';
import { toFoundOrder } from '../operation/verification/foundOrder';
import { createVerification } from '../operation/verification/verification';
import { createAdvanceOrders } from './advanceOrders';
import { createTodayOrders } from './notify/todayOrders';
import { orderActions } from './orderActions';
import type { OrderItem } from './orderItem';
import { isOrderRefundTerminal } from './orderRefund';
import { progressOf } from './orderStatus';
import { createOrderTab } from './orderTab';
import { createOrderSearch } from './query/orderSearch';
import { createRefundRequests } from './refund/refundRequests';
import { createRefundReviews } from './refund/refundReviews';
import { createToMakeOrders } from './toMakeOrders';

const LAG_MS = 3000;
const simulator = useSimulator();
const tips = useTips();

/** Every list that shows orders, and what each says of one; nothing where nobody waits for it any more. */
function openLists(id: string, isGuest: boolean) {
  const tab = createOrderTab();
  if (isGuest) tab.store.setState({ mode: 'dinein', dineInSegment: '待领取' });
  const toMake = createToMakeOrders();
  const refunds = createRefundRequests();
  const today = createTodayOrders();
  const found = createOrderSearch();
  const { rows: booked } = createAdvanceOrders();
  const lists = [tab.orders, toMake, refunds, today, found, booked];
  for (const list of lists) list.followChanges();
  const wordIn = ({ store }: { store: typeof found.store }) =>
    wordOf(store.getState().items.find((order) => order.id === id));
  const called = () => today.store.getState().items.find((order) => order.id === id)?.isNotified;
  return {
    today,
    refunds,
    load: () => Promise.all(lists.map((list) => list.reload())),
    find: () => found.store.getState().items.find((order) => order.id === id),
    say: () => [
      wordIn(tab.orders),
      wordIn(toMake),
      refunds.store.getState().items.some((request) => request.id === id) ? '待处理' : '',
      { true: '已通知', false: '未通知', undefined: '' }[String(called())],
      wordIn(found),
      wordIn(booked),
    ],
  };
}

/** "?": money is asked back. */
function wordOf(order: OrderItem | undefined): string {
  if (!order || isOrderRefundTerminal(order)) return '';
  const state = WORDS[progressOf(order.raw)] ?? '';
  return state && order.raw.refundStatus === 1 ? `${state}?` : state;
}

const WORDS: Record<number, string> = {
  1001: '待制作',
  1002: '已出餐',
  2001: '已出餐',
  3001: '已取餐',
};

type Lists = ReturnType<typeof openLists>;

interface Change {
  /** Pressed on this phone. */
  here: (order: OrderItem, lists: Lists) => unknown;
  /** Sent by another one. */
  elsewhere: (id: string) => Promise<unknown>;
  /** What is read afterwards in 订单列表, 待制作订单, 退款单, 今日订单, 查询结果 and 预订单. */
  says: string[];
  isGuest?: boolean;
  mobile?: string;
}

const CHANGES: Record<string, Change> = {
  取消: {
    async here(order) {
      orderActions.onCancelOrder(order);
      await tips.press('我已沟通');
      await tips.press('确认');
    },
    elsewhere: cancelOrder,
    says: ['', '', '', '', '', ''],
  },
  出餐: {
    async here(order) {
      orderActions.onPendingTakeoutMakeDone(order);
      await tips.press('确定');
    },
    elsewhere: changeEndMeal,
    says: ['已出餐?', '', '待处理', '已通知', '已出餐?', '已出餐?'],
  },
  取走: {
    here: (order) => orderActions.onDineinAction(order),
    elsewhere: markTake,
    says: ['', '', '待处理', '未通知', '已取餐?', '已取餐?'],
    isGuest: true,
  },
  送达: {
    here: (order) => orderActions.onConfirmDelivery(order),
    elsewhere: gladeConfirmDelivery,
    says: ['已取餐?', '', '待处理', '未通知', '已取餐?', '已取餐?'],
    mobile: '13800138002',
  },
  核销: {
    async here({ id }) {
      const { data = {} } = await verificationOrderDetail(id);
      await createVerification().handOver(toFoundOrder(data), false);
    },
    elsewhere: (id) => verificationOrderConfirm(id, 1),
    says: ['已取餐?', '', '待处理', '未通知', '已取餐?', '已取餐?'],
  },
  全额退款: {
    here: ({ id }, lists) => decideHere(id, lists, 'agree'),
    elsewhere: (id) => decide(id, '1'),
    says: ['', '', '', '', '', ''],
  },
  拒绝退款: {
    here: ({ id }, lists) => decideHere(id, lists, 'reject'),
    elsewhere: (id) => decide(id, '2'),
    says: ['待制作', '待制作', '', '未通知', '待制作', '待制作'],
  },
  通知取餐: {
    async here({ id }, { today }) {
      const order = today.store.getState().items.find((each) => each.id === id);
      if (order) await today.notifyTodayOrder(order);
    },
    elsewhere: (id) => notifyTake({ orderId: id }),
    says: ['待制作?', '待制作?', '待处理', '已通知', '待制作?', '待制作?'],
  },
};

test.each(Object.entries(CHANGES))(
  '%s: no list that lags behind takes it back, and what another phone did is seen at the next look',
  async (_, { here, elsewhere, says, isGuest = false, mobile = '13800138000' }) => {
    await logInAs(mobile);
    const shop = simulator.world.accounts.find((account) => account.mobile === mobile)?.shopIds[0];
    const book = simulator.orderBook(shop);
    // All others are done: these stand on the first page of every list.
    for (const order of book.orders) order.status = 2002;
    const [mine, theirs] = book.arrive(2).map((order) => {
      const asked = { reason: '', explanation: '', lines: allLines(order), fixed: true };
      askForRefund(order, asked, simulator.world.now());
      return Object.assign(order, {
        kind: isGuest ? 3 : 1,
        status: isGuest ? 2001 : 1001,
        mealMade: isGuest,
        bookedFor: simulator.world.now(),
      });
    });
    if (!mine || !theirs) throw new Error('Nobody has ordered.');
    simulator.world.lag = LAG_MS;
    const stood = openLists(mine.id, isGuest);
    const watched = openLists(theirs.id, isGuest);
    await Promise.all([stood.load(), watched.load()]);

    const order = stood.find();
    if (!order) throw new Error('No list shows the order.');
    await here(order, stood);
    expect(stood.say()).toEqual(says);
    const opened = openLists(mine.id, isGuest);
    await Promise.all([stood.load(), opened.load()]);
    expect([stood.say(), opened.say()]).toEqual([says, says]);

    await elsewhere(theirs.id);
    simulator.setNow(new Date(simulator.world.now().getTime() + LAG_MS));
    await watched.load();
    expect(watched.say()).toEqual(says);
  },
);

async function decideHere(id: string, { refunds }: Lists, answer: 'agree' | 'reject') {
  const reviews = createRefundReviews(refunds);
  const request = refunds.store.getState().items.find((each) => each.id === id);
  if (request) await reviews.open(request);
  await reviews.pages.store.getState()[0]?.page.review.sendReply(answer);
}

async function decide(orderId: string, handleType: RefundHandleType) {
  const { data } = await refundDetailInfo(orderId);
  const refundGoods = (data?.refundGoodsList ?? []).map(buildRefundGoodsConfirmPayload);
  const complaintId = data?.complaintId ?? 0;
  await confirmRefund({ orderId, complaintId, replyContent: '', handleType, refundGoods });
}
