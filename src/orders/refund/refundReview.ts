import { createStore } from 'zustand/vanilla';
import {
  buildRefundGoodsConfirmPayload,
  confirmRefund,
  normalizeRefundDetailFromApi,
  type RefundDetail,
  type RefundGoodsConfirmRow,
  type RefundHandleType,
  refundDetailInfo,
} from '../../api/refunds';
import { failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { showConfirm, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { money } from '../../util/numbers';
import { type RefundGoodsLine, type RefundRequestItem, refundGoodsLineOf } from './refundRequest';

export interface RefundReviewState {
  /** The request under review; without one, no page is open. */
  request?: RefundRequestItem;
  /** Nothing can be decided without it. */
  detail?: RefundDetail;
  isLoading: boolean;
  page: 'detail' | 'modify' | 'agree' | 'reject';
  /** What the merchant is willing to give back. */
  lines: RefundGoodsLine[];
  /** The merchant's words to the customer, shared by the pages that ask for them. */
  opinion: string;
  isDeciding: boolean;
}

export type RefundReview = ReturnType<typeof createRefundReview>;

/** The way from a refund request to the merchant's decision on it. */
export function createRefundReview(onDecided: (request: RefundRequestItem) => void) {
  const store = createStore<RefundReviewState>(() => ({
    isLoading: false,
    page: 'detail',
    lines: [],
    opinion: '',
    isDeciding: false,
  }));
  const { getState, setState } = store;
  const latestDetail = createLatest();
  /** Orders whose decision is on its way: the merchant may leave meanwhile, and come back. */
  const underDecision = new Set<string>();

  return {
    store,
    openRefundDetail,
    close,
    goBack,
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
    setState({
      request,
      detail: undefined,
      page: 'detail',
      lines: [],
      isLoading: true,
      isDeciding: underDecision.has(request.id),
    });
    try {
      const answer = await refundDetailInfo(request.orderId);
      if (!isLatest()) return;
      setState({ detail: answer.success ? answer.data : detailFromList(request) });
    } catch {
      if (isLatest()) showTip('提示', '加载失败，请重试');
    } finally {
      if (isLatest()) setState({ isLoading: false });
    }
  }

  /** Forgets everything: words meant for one customer must not reach the next. */
  function close(): void {
    latestDetail.drop();
    setState(store.getInitialState(), true);
  }

  /** Back to the page before: to the detail, and from there out of the review. */
  function goBack(): void {
    if (getState().page === 'detail') close();
    else setState({ page: 'detail' });
  }

  function writeReply(page: 'agree' | 'reject'): void {
    if (getState().detail) setState({ page, opinion: '' });
  }

  function changeGoods(): void {
    const { request, detail } = getState();
    if (!request || !detail) return;
    const lines = detail.refundGoodsList?.map(refundGoodsLineOf) ?? [...request.refundGoodsList];
    setState({ page: 'modify', lines });
  }

  function setNumber(changed: RefundGoodsLine, number: number): void {
    setState(({ lines }) => ({
      lines: lines.map((line) => (line === changed ? { ...line, number } : line)),
    }));
  }

  /** Sends the plain yes or no of the reply page. */
  async function sendReply(): Promise<void> {
    const { page, opinion } = getState();
    await doConfirmRefund(page === 'agree' ? '1' : '2', opinion, goodsAsked());
  }

  function refundChosenGoods(): void {
    showConfirm('提示', '确认同意退款吗？', () => {
      const { lines, opinion } = getState();
      return doConfirmRefund('3', opinion, lines.map(buildRefundGoodsConfirmPayload));
    });
  }

  function handToPlatform(): void {
    showConfirm('', '确定移交平台审核吗？', () => doConfirmRefund('4', '', goodsAsked()));
  }

  /** The goods as the customer asked them back. */
  function goodsAsked(): RefundGoodsConfirmRow[] {
    return (getState().detail?.refundGoodsList ?? []).map(buildRefundGoodsConfirmPayload);
  }

  async function doConfirmRefund(
    handleType: RefundHandleType,
    replyContent: string,
    refundGoods: RefundGoodsConfirmRow[],
  ): Promise<void> {
    const { request, detail } = getState();
    // Money goes back with it: a second press must not send a second decision.
    if (!request || !detail || underDecision.has(request.id)) return;
    const isSameShop = takeShopTicket();
    underDecision.add(request.id);
    setState({ isDeciding: true });
    const answer = await confirmRefund({
      orderId: request.orderId,
      complaintId: detail.complaintId ?? request.complaintId,
      replyContent,
      handleType,
      refundGoods,
    }).catch(() => failure('网络异常，请重试'));
    underDecision.delete(request.id);
    if (!isSameShop()) return;
    const isOpen = getState().request?.id === request.id;
    if (!answer.success) {
      if (isOpen) setState({ isDeciding: false });
      showTip('提示', answer.message || '操作失败');
      return;
    }
    if (isOpen) close();
    onDecided(request);
    showTip('提示', handleType === '2' ? '已拒绝退款' : '操作成功');
  }
}

/** How many of a line may be given back: as many as the customer asked for. */
export function mostToRefund({ detail, lines }: RefundReviewState, line: RefundGoodsLine): number {
  return detail?.refundGoodsList?.[lines.indexOf(line)]?.number ?? line.number;
}

/** What the changed refund takes from the shop's income. */
export function chosenAmount(lines: readonly RefundGoodsLine[]): string {
  return money(lines.reduce((sum, { settlePrice, number }) => sum + settlePrice * number, 0));
}

/** The service keeps the detail to itself: what the list says is enough to decide. */
function detailFromList(request: RefundRequestItem): RefundDetail {
  return normalizeRefundDetailFromApi({
    orderId: request.orderId,
    complaintId: request.complaintId,
    userName: request.userName,
    userTel: request.linkTel,
    refundReason: request.refundReason,
    refundContent: request.refundContent,
    orderCreateTime: request.orderCreateTime,
    refundCreateTime: request.createTime,
    refundGoodsList: request.refundGoodsList,
  });
}
