import { createStore } from 'zustand/vanilla';
import { orderRow } from '../../api/orders/orders';
import {
  buildRefundGoodsConfirmPayload,
  confirmRefund,
  normalizeRefundDetailFromApi,
  normalizeRefundGoodsItemFromApi,
  type RefundDetail,
  type RefundGoodsConfirmRow,
  type RefundGoodsItem,
  type RefundHandleType,
  refundDetailInfo,
} from '../../api/orders/refunds';
import { wasSeen } from '../../net/answer';
import { act } from '../../ui/act';
import { showConfirm, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { money } from '../../util/numbers';
import { REFUND } from '../orderRefund';
import { type RefundGoodsLine, type RefundRequestItem, refundGoodsLineOf } from './refundRequest';

export interface RefundReviewState {
  /** The request under review; without one, no page is open. */
  request?: RefundRequestItem;
  /** Nothing can be decided without it. */
  detail?: RefundDetail;
  isLoading: boolean;
  /** The page over the detail, or the detail itself. */
  page: 'detail' | 'modify' | 'agree' | 'reject';
  /** What the merchant is willing to give back. */
  lines: RefundGoodsLine[];
  /** The merchant's words to the customer, shared by the pages that ask for them. */
  opinion: string;
}

export type RefundReview = ReturnType<typeof createRefundReview>;

interface RefundReviewOptions {
  onDecided: (request: RefundRequestItem) => void;
  /** Brings the list of requests up to date. */
  reload: () => unknown;
}

/** The way from a refund request to the merchant's decision on it. */
export function createRefundReview({ onDecided, reload }: RefundReviewOptions) {
  const store = createStore<RefundReviewState>(() => ({
    isLoading: false,
    page: 'detail',
    lines: [],
    opinion: '',
  }));
  const { getState, setState } = store;
  const latestDetail = createLatest();

  return {
    store,
    openRefundDetail,
    close,
    backToDetail: () => setState({ page: 'detail' }),
    writeReply,
    changeGoods,
    setNumber,
    setOpinion: (opinion: string) => setState({ opinion }),
    sendReply,
    refundChosenGoods,
    handToPlatform,
  };

  async function openRefundDetail(request: RefundRequestItem): Promise<void> {
    const isLatest = latestDetail.take();
    setState({ ...store.getInitialState(), request, detail: undefined, isLoading: true });
    const answer = await refundDetailInfo(request.orderId);
    if (!isLatest()) return;
    const detail = answer.success ? withGoods(answer.data, request) : detailFromList(request);
    setState({ detail, isLoading: false });
    if (!detail) showTip('提示', '加载失败，请重试');
  }

  /** Forgets everything: words meant for one customer must not reach the next. */
  function close(): void {
    latestDetail.drop();
    setState(store.getInitialState(), true);
  }

  function writeReply(page: 'agree' | 'reject'): void {
    setState({ page, opinion: '' });
  }

  function changeGoods(): void {
    const lines = getState().detail?.refundGoodsList?.map(refundGoodsLineOf) ?? [];
    setState({ page: 'modify', lines });
  }

  function setNumber(changed: RefundGoodsLine, number: number): void {
    setState(({ lines }) => ({
      lines: lines.map((line) => (line === changed ? { ...line, number } : line)),
    }));
  }

  /** Sends the plain yes or no of the reply page. */
  async function sendReply(): Promise<void> {
    const review = getState();
    if (review.page === 'agree') await doConfirmRefund(review, '1', goodsAsked(review));
    if (review.page === 'reject') await doConfirmRefund(review, '2', goodsAsked(review));
  }

  function refundChosenGoods(): void {
    const review = getState();
    const goods = review.lines.map(buildRefundGoodsConfirmPayload);
    showConfirm('提示', '确认同意退款吗？', () => doConfirmRefund(review, '3', goods));
  }

  function handToPlatform(): void {
    const review = { ...getState(), opinion: '' };
    showConfirm('', '确定移交平台审核吗？', () => doConfirmRefund(review, '4', goodsAsked(review)));
  }

  async function doConfirmRefund(
    { request, detail, opinion }: RefundReviewState,
    handleType: RefundHandleType,
    refundGoods: RefundGoodsConfirmRow[],
  ): Promise<void> {
    const isUnderReview = () => request !== undefined && getState().request?.id === request.id;
    if (!request || !detail || !isUnderReview()) return;
    await act({
      on: decisionOn(request),
      button: handleType,
      send: () =>
        confirmRefund({
          orderId: request.orderId,
          complaintId: detail.complaintId ?? request.complaintId,
          replyContent: opinion,
          handleType,
          refundGoods,
        }),
      done: handleType === '2' ? '已拒绝退款' : '操作成功',
      refused: '操作失败',
      wasDone: async () =>
        wasSeen(await orderRow(request.orderId), (row) =>
          DECIDED[handleType].some((code) => code === row?.refundStatus),
        ),
      about: () =>
        isUnderReview() ? undefined : `订单 ${request.orderShortNum || request.orderId}`,
      onDone() {
        if (isUnderReview()) close();
        onDecided(request);
      },
      reload,
    });
  }
}

/** How the order's refund stands after a decision. One that went to the platform stands as before. */
const DECIDED: Record<RefundHandleType, readonly number[]> = {
  1: [REFUND.running, REFUND.done],
  2: [REFUND.failed],
  3: [REFUND.running, REFUND.done],
  4: [],
};

/** Names the decision for `useActing`, which answers its `RefundHandleType` while it is sent. */
export function decisionOn(request?: RefundRequestItem): string {
  return `refund ${request?.id}`;
}

/** The goods as the customer asked them back. */
function goodsAsked({ detail }: RefundReviewState): RefundGoodsConfirmRow[] {
  return (detail?.refundGoodsList ?? []).map(buildRefundGoodsConfirmPayload);
}

/** A detail that names no goods is completed from the list: money must not go back for nothing. */
function withGoods(detail: RefundDetail, request: RefundRequestItem): RefundDetail {
  return detail.refundGoodsList?.length
    ? detail
    : { ...detail, refundGoodsList: goodsFromList(request) };
}

/** How many of a line may be given back: as many as the customer asked for. */
export function mostToRefund({ detail, lines }: RefundReviewState, line: RefundGoodsLine): number {
  return detail?.refundGoodsList?.[lines.indexOf(line)]?.number ?? line.number;
}

/** What the changed refund takes from the shop's income. */
export function chosenAmount(lines: readonly RefundGoodsLine[]): string {
  return money(lines.reduce((sum, { settlePrice, number }) => sum + settlePrice * number, 0));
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
