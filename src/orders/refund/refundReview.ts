import { createStore } from 'zustand/vanilla';
import { type OrderListItem, orderRow } from '../../api/orders/orders';
import {
  buildRefundGoodsConfirmPayload,
  confirmRefund,
  normalizeRefundDetailFromApi,
  normalizeRefundGoodsItemFromApi,
  type RefundDetail,
  type RefundGoodsItem,
  type RefundHandleType,
  refundDetailInfo,
} from '../../api/orders/refunds';
import type { ApiResult } from '../../net/answer';
import { createLoad } from '../../records/load';
import type { Found } from '../../records/sendOnce';
import { orderUnclear } from '../../session/appEvents';
import { act } from '../../ui/act';
import { showConfirm, showTip } from '../../ui/dialogs';
import { money } from '../../util/numbers';
import { noteOrder } from '../knownOrders';
import { REFUND } from '../orderRefund';
import { refundTotalOf } from './refundFacts';
import { goodsText, type RefundGoodsLine, refundGoodsLineOf } from './refundGoods';
import { type RefundRequestItem, refundRequestName } from './refundRequest';

interface RefundReviewState {
  /** What the merchant is willing to give back. */
  lines: readonly RefundGoodsLine[];
  /** The merchant's words to the customer, shared by the pages that ask for them. */
  opinion: string;
}

export type RefundReview = ReturnType<typeof createRefundReview>;

/** The way from a refund request to the merchant's decision on it, upon which it leaves the list of requests. */
export function createRefundReview(
  request: RefundRequestItem,
  /** Brings the list up to date, and tells whether the request still stands there. */
  isStillWaiting: () => Promise<boolean>,
) {
  const store = createStore<RefundReviewState>(() => ({ lines: [], opinion: '' }));
  const { getState, setState } = store;
  /** Nothing can be decided without it. */
  const detail = createLoad(() => loadDetail(request), {
    onFailure: () => showTip('提示', '加载失败，请重试'),
  });
  const goodsAsked = () => detail.store.getState().data?.refundGoodsList ?? [];

  return {
    request,
    store,
    detail,
    changeGoods: () => setState({ lines: goodsAsked().map(refundGoodsLineOf) }),
    setNumber,
    mostToRefund,
    refundTotal,
    packingTotal,
    setOpinion: (opinion: string) => setState({ opinion }),
    /** Sends the plain yes or no of the reply page. */
    sendReply: (answer: 'agree' | 'reject') =>
      decide(answer === 'agree' ? '1' : '2', goodsAsked(), refundTotal()),
    refundChosenGoods,
    handToPlatform,
  };

  /** What a plain yes pays back: that of the goods alone, where packing is asked back beside them. */
  function refundTotal(): string {
    return packingTotal() === undefined
      ? refundTotalOf(request, detail.store.getState().data)
      : chosenAmount(goodsAsked().map(refundGoodsLineOf));
  }

  /** What is asked back for packing besides. A decision names the goods alone: the platform settles this. */
  function packingTotal(): string | undefined {
    const { packingGoodsList = [] } = detail.store.getState().data ?? {};
    return packingGoodsList.length > 0
      ? chosenAmount(packingGoodsList.map(refundGoodsLineOf))
      : undefined;
  }

  /** How many of a line may be given back: as many as the customer asked for. */
  function mostToRefund(line: RefundGoodsLine): number {
    return goodsAsked()[getState().lines.indexOf(line)]?.number ?? line.number;
  }

  /** A line that is given back whole keeps the amount that was asked for it, to the cent. */
  function setNumber(changed: RefundGoodsLine, number: number): void {
    setState(({ lines }) => ({
      lines: lines.map((line, index) => {
        if (line !== changed) return line;
        const asked = goodsAsked()[index];
        return asked && asked.number === number
          ? refundGoodsLineOf(asked)
          : { ...line, number, amount: undefined, realAmount: undefined };
      }),
    }));
  }

  function refundChosenGoods(): void {
    const { lines } = getState();
    const amount = chosenAmount(lines);
    showConfirm('提示', '确认同意退款吗？', () => decide('3', lines, amount));
  }

  function handToPlatform(): void {
    showConfirm('', '确定移交平台审核吗？', () => decide('4', goodsAsked(), refundTotal()));
  }

  async function decide(
    handleType: RefundHandleType,
    goods: readonly RefundGoodsItem[],
    amount: string,
  ): Promise<void> {
    const { data } = detail.store.getState();
    if (!data) return;
    const refundGoods = goods.map(buildRefundGoodsConfirmPayload);
    const agreed = agreedTo(amount, goods);
    const mine = { 1: agreed, 2: REFUSED, 3: agreed, 4: HANDED_ON }[handleType];
    const isForNothing = mine === agreed && refundGoods.length === 0;
    await act<Outcome>({
      on: decisionOn(request),
      send: () =>
        confirmRefund({
          orderId: request.orderId,
          complaintId: data.complaintId ?? request.complaintId,
          replyContent: handleType === '4' ? '' : getState().opinion,
          handleType,
          refundGoods,
        }),
      fault: isForNothing ? '未读到退款商品，请返回重试，或移交平台审核' : undefined,
      refused: '操作失败',
      verb: VERBS[handleType],
      about: refundRequestName(request),
      // It is decided once, whatever the amount: the merchant reads how.
      wanted: handleType,
      async wasDone() {
        const outcome = await findOutcome(request, amount);
        // With the platform a refund is still open, but the shop is not asked any more.
        const mayBeHandedOn = handleType === '4' && outcome === false;
        return mayBeHandedOn ? !(await isStillWaiting()) : outcome;
      },
      onDone({ told, row } = mine) {
        noteOrder(request.orderId, { refund: { askedAt: request.createTime, row } });
        // An order whose dishes are all paid back is over.
        orderUnclear.emit();
        const done = handleType === '2' ? REFUSED.told : '操作成功';
        showTip('提示', told === mine.told ? done : `该退款申请已处理：${told}`);
      },
      // Somebody else may have decided it.
      onRefused() {
        orderUnclear.emit();
        void isStillWaiting();
      },
    });
  }
}

/** Names the decision for `useActing`, which answers its `RefundHandleType` while it is sent. */
export function decisionOn({ id }: RefundRequestItem): string {
  return `refund ${id}`;
}

/** What the changed refund takes from the shop's income. */
export function chosenAmount(lines: readonly RefundGoodsLine[]): string {
  return money(
    lines.reduce(
      (sum, { amount, settlePrice, number }) => sum + (amount ?? settlePrice * number),
      0,
    ),
  );
}

const VERBS = { 1: '同意退款', 2: '拒绝退款', 3: '同意退款', 4: '移交平台审核' };

/** How a request ended, in the words that the merchant reads, and in those of the order's row. */
interface Outcome {
  told: string;
  row: Partial<OrderListItem>;
}

const HANDED_ON: Outcome = { told: '已移交平台审核', row: {} };
const REFUSED: Outcome = {
  told: '已拒绝退款',
  row: { refundStatus: REFUND.failed, refundStatusStr: '退款失败' },
};

function agreedTo(amount: unknown, goods: readonly RefundGoodsItem[]): Outcome {
  const row = {
    refundStatus: REFUND.done,
    refundStatusStr: '退款完成',
    realrefundAmount: amount,
    finalRefundGoodsDesc: goodsText(goods.filter(({ number }) => number)),
  };
  return { told: `已同意退款￥${money(amount)}`, row };
}

/**
 * For a decision whose answer was lost: how the request ended, if it did. Another phone of the shop may have
 * decided it meanwhile, and otherwise.
 */
async function findOutcome(
  { orderId }: RefundRequestItem,
  amountSent: string,
): Promise<Found<Outcome>> {
  const { success, data: row, kind } = await orderRow(orderId);
  if (!success) return kind === 'noAnswer' ? undefined : false;
  switch (row?.refundStatus) {
    case REFUND.failed:
      return { data: { ...REFUSED, row } };
    case REFUND.running:
    case REFUND.done:
      return { data: { ...agreedTo(row.realrefundAmount ?? amountSent, []), row } };
    default:
      return false;
  }
}

/** Details that don't say how much is asked back mean a part. */
const PARTIAL = 2;

async function loadDetail(request: RefundRequestItem): Promise<ApiResult<RefundDetail>> {
  const answer = await refundDetailInfo(request.orderId);
  if (answer.success) {
    const { refundType = PARTIAL, ...detail } = answer.data;
    return { success: true, data: withGoods({ ...detail, refundType }, request) };
  }
  // A full refund would read like a part of one, and be offered to be changed.
  const data = answer.kind ? undefined : detailFromList(request);
  return data ? { success: true, data } : answer;
}

/**
 * Money must not go back for nothing: where no goods are asked back, it is for the packing, and a detail that
 * names neither is completed from the list.
 */
function withGoods(detail: RefundDetail, request: RefundRequestItem): RefundDetail {
  const { refundGoodsList, packingGoodsList } = detail;
  if (refundGoodsList?.length) return detail;
  return packingGoodsList?.length
    ? { ...detail, refundGoodsList: packingGoodsList, packingGoodsList: [] }
    : { ...detail, refundGoodsList: goodsFromList(request) };
}

/**
 * Without its detail a request is decided by what the list says of it, unless the list only describes
 * the goods.
 */
function detailFromList(request: RefundRequestItem): RefundDetail | undefined {
  const refundGoodsList = goodsFromList(request);
  if (refundGoodsList.length === 0 && request.refundGoodsDetail) return undefined;
  return normalizeRefundDetailFromApi({
    orderId: request.orderId,
    complaintId: request.complaintId,
    userName: request.userName,
    userTel: request.linkTel,
    refundReason: request.refundReason,
    refundContent: request.refundContent,
    orderCreateTime: request.orderCreateTime,
    refundCreateTime: request.createTime,
    refundGoodsList,
  });
}

function goodsFromList({ refundGoodsList }: RefundRequestItem): RefundGoodsItem[] {
  return refundGoodsList.map(normalizeRefundGoodsItemFromApi);
}
