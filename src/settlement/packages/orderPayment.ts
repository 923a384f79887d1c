import { createStore } from 'zustand/vanilla';
import {
  BENEFIT_PAYWAY_ALIPAY,
  BENEFIT_PAYWAY_UNIONPAY,
  BENEFIT_PAYWAY_WECHAT,
  type BenefitPayOrderScreenModel,
  type BenefitPayResult,
  buildBenefitOrderH5PayUrl,
  parseBenefitPayOrderScreenModel,
  parseBenefitPayResultFromPaidApi,
} from '../../api/packages/benefitPayment';
import { benefitOrderBeforePayment, benefitOrderPaid } from '../../api/packages/benefits';
import { type ApiFailure, type ApiResult, failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { act } from '../../ui/act';
import { showCustomConfirm, showOnlyWay, showRefusal, showTip } from '../../ui/dialogs';
import { addInAppWebViewDismissListener, openUrlSafe } from '../../ui/webPages/webPages';
import { createCountdown } from '../../util/countdown';
import { createLatest } from '../../util/latest';
import { toNumber } from '../../util/numbers';
import { wording } from '../../util/wording';
import { payInWeChat } from './payInWeChat';
import { type Booked, markedPayments, markPayment } from './paymentMarks';
import { daysText, findPurchase } from './purchases';

interface OrderPaymentState {
  isLoading: boolean;
  /** Why there is nothing to pay. */
  failure?: ApiFailure;
  order?: BenefitPayOrderScreenModel;
  secondsLeft: number;
  isPaying: boolean;
  /** The merchant left to pay, and nobody knows yet how that ended. */
  isUnsure: boolean;
  /** The time to pay it is up. */
  isOver: boolean;
}

/** Where the payment leads. */
interface Ways {
  /** To where one can order anew. */
  onBack: () => void;
  onPaySuccess: (amount: string, orderId: string) => void;
}

/** A payment that was begun in time may end, or be heard of, so long after it. */
const GRACE = 30_000;
/** Who comes back from WeChat has its answer at once, or never. */
const ANSWER_TIME = 3000;

const NO_ALIPAY = wording('支付宝下单参数异常', '支付宝暂时无法付款，请重试或换一种支付方式');
const UNSURE_LATER =
  '支付结果确认中。如已付款，请稍后在购买记录中查看，不要重复购买；确定没有付款，可以重新下单';

/** The payments of which WeChat may still tell how they ended, also after their page was left. */
const tries = createLatest();

/** An order that is to be paid in time. */
export function createOrderPayment(orderId: string, booked: Booked = {}) {
  const store = createStore<OrderPaymentState>(() => ({
    isLoading: true,
    secondsLeft: 0,
    isPaying: false,
    isUnsure: false,
    isOver: false,
  }));
  const { getState, setState } = store;
  /** The payment that is waited for. */
  const payments = createLatest();
  const looks = createLatest();
  const countdown = createCountdown((secondsLeft) => {
    setState({ secondsLeft });
    if (secondsLeft === 0) endTime();
  });
  const id = orderId.trim();
  let isOpen = () => false;
  let ways: Ways | undefined;
  let timeUp = 0;
  let isInWeChat = false;
  let isCashierOpen = false;

  return { store, start, load, comeBack, choose, pay: () => pay() };

  /** Loads the order, and counts down until the returned function is called. */
  function start(next: Ways): () => void {
    const isSameShop = takeShopTicket();
    ways = next;
    isOpen = () => ways === next && isSameShop();
    const stopListening = addInAppWebViewDismissListener(leaveCashier);
    void load();
    return () => {
      ways = undefined;
      countdown.stop();
      stopListening();
    };
  }

  async function load(): Promise<void> {
    if (!id) {
      setState({ isLoading: false, failure: failure('订单号无效') });
      return;
    }
    setState({ isLoading: true, failure: undefined });
    const answer = await benefitOrderBeforePayment(id);
    const order = answer.success ? parseBenefitPayOrderScreenModel(answer.data) : null;
    const payable = order?.amount.trim() ? order : undefined;
    const isUnsure = (await markedPayments()).has(id);
    // What can't be paid may have been paid already.
    const { data: found } = payable && !isUnsure ? {} : await findPurchase(id, booked);
    if (!isOpen()) return;
    if (found?.isPaid) {
      succeed(found.price);
    } else if (payable) {
      setState({ isLoading: false, order: payable, isUnsure });
      countdown.start(Math.floor((toNumber(payable.dateLineOfPayment) ?? 0) / 1000));
      void look();
    } else {
      setState({ isLoading: false, failure: isUnsure ? failure(UNSURE_LATER) : reasonOf(answer) });
    }
  }

  function choose(paywayId: string): void {
    const { order } = getState();
    if (!order) return;
    const paywayList = order.paywayList.map((payway) => ({
      ...payway,
      selected: payway.payway_id === paywayId,
    }));
    setState({ order: { ...order, paywayList } });
  }

  /**
   * Nothing is paid before the purchases were looked into: it may be paid already, or another that shares a
   * day. Where nobody knows, the merchant is asked, and then it is looked again.
   */
  async function pay(isAsked = false): Promise<void> {
    const { order, isPaying, isUnsure, isOver } = getState();
    if (!order || isPaying || isOver) return;
    const payType = order.paywayList.find(({ selected }) => selected)?.payway_id;
    if (!payType) {
      showTip('提示', '请选择支付方式');
      return;
    }
    setState({ isPaying: true });
    const { data, message } = await findPurchase(id, booked);
    if (!isOpen()) return;
    if (data?.isPaid) {
      succeed();
    } else if (data && !data.rival && (isAsked || !(isUnsure || data.unsureDays.length))) {
      await begin(order.orderId, payType);
    } else {
      stopPaying();
      if (!data) showRefusal('发起支付失败', message);
      else if (data.rival) showTip('提示', `${daysText(data.rival)}已购买该套餐，请勿重复支付`);
      else askToPayAgain(data.unsureDays, () => pay(true));
    }
  }

  async function begin(order_id: string, payType: string): Promise<void> {
    if (!isOpen()) return;
    if (getState().isOver) {
      stopPaying();
      return;
    }
    const isNewest = payments.take();
    setState({ isPaying: true });
    let payment: BenefitPayResult | undefined;
    await act({
      on: `payment of ${id}`,
      send: () => benefitOrderPaid({ order_id, payType }),
      refused: '发起支付失败',
      onDone: (answer) => {
        payment = parseBenefitPayResultFromPaidApi(answer);
      },
    });
    if (!isOpen()) return;
    if (payment) await payBy(payType, payment, isNewest);
    if (isNewest()) stopPaying();
  }

  async function payBy(
    payType: string,
    payment: BenefitPayResult,
    isNewest: () => boolean,
  ): Promise<void> {
    switch (payType) {
      case BENEFIT_PAYWAY_WECHAT:
        await payByWeChat(payment, isNewest);
        break;
      case BENEFIT_PAYWAY_ALIPAY:
        if (payment.sign.trim()) await openCashier('请在浏览器或支付宝内完成支付');
        else showTip('提示', NO_ALIPAY);
        break;
      case BENEFIT_PAYWAY_UNIONPAY:
        if (payment.tn.trim()) showTip('提示', '云闪付请在浏览器或云闪付 App 内完成支付');
        await openCashier('无法打开收银台');
        break;
      default:
        showTip('提示', '暂不支持的支付方式');
    }
  }

  async function payByWeChat(payment: BenefitPayResult, isNewest: () => boolean): Promise<void> {
    const wasUnsure = getState().isUnsure;
    const isLastTry = tries.take();
    isInWeChat = true;
    const end = await payInWeChat(payment, leaveToPay);
    if (end.isPaid) await markPayment(id, booked, 'paid');
    // Nobody hears of trouble with what is paid.
    if (end.isPaid || (!end.isSure && (await findPurchase(id, booked)).data?.isPaid)) {
      succeed();
      return;
    }
    // It was not paid this time. Of an earlier or a later time that tells nothing.
    if (end.isSure && !wasUnsure && isLastTry()) await endDoubt();
    if (isOpen() && isNewest()) showTip('提示', end.trouble);
  }

  async function openCashier(failed: string): Promise<void> {
    await leaveToPay();
    const url = buildBenefitOrderH5PayUrl(id);
    isCashierOpen = openUrlSafe(url, () => showTip('提示', failed));
  }

  /** The cashier's page tells nobody how it went. */
  function leaveCashier(): void {
    if (!isCashierOpen) return;
    isCashierOpen = false;
    void look();
  }

  async function leaveToPay(): Promise<void> {
    await markPayment(id, booked, 'tried');
    setState({ isUnsure: true });
  }

  async function endDoubt(): Promise<void> {
    await markPayment(id, booked, undefined);
    setState({ isUnsure: false });
  }

  function stopPaying(): void {
    payments.drop();
    isInWeChat = false;
    setState({ isPaying: false });
    void look();
  }

  /** The app is in sight again, perhaps from WeChat, which says nothing when one leaves it by the phone's own keys. */
  function comeBack(): void {
    if (isInWeChat) stopWaitingIn(ANSWER_TIME);
  }

  function endTime(): void {
    timeUp = Date.now();
    setState({ isOver: true });
    if (isInWeChat) stopWaitingIn(GRACE);
    void look();
  }

  /** For the payment of now: the next one has a time of its own. */
  function stopWaitingIn(time: number): void {
    const isNewest = payments.watch();
    setTimeout(() => isNewest() && isOpen() && stopPaying(), time);
  }

  /**
   * Asks whether the order is paid until that is known: after a payment without an end, of which the
   * platform may hear late, and before anybody is told to order anew.
   */
  async function look(): Promise<void> {
    const { isPaying, isUnsure, isOver } = getState();
    if (isPaying || isCashierOpen || !(isUnsure || isOver)) return;
    const isNewest = looks.take();
    const { data } = await findPurchase(id, booked);
    if (!isOpen() || !isNewest()) return;
    if (data?.isPaid) {
      succeed();
    } else if (data && isOver && Date.now() >= timeUp + (isUnsure ? GRACE : 0)) {
      if (isUnsure) showOnlyWay(UNSURE_LATER, '返回', () => ways?.onBack());
      else showOnlyWay('支付超时请重新下单', '重新下单', () => ways?.onBack());
    } else {
      setTimeout(() => isNewest() && isOpen() && look(), ANSWER_TIME);
    }
  }

  /** It leads on once, however many ways tell of it. */
  function succeed(amount = getState().order?.amount ?? ''): void {
    if (!isOpen()) return;
    const opened = ways;
    ways = undefined;
    countdown.stop();
    opened?.onPaySuccess(amount, id);
  }
}

function reasonOf(answer: ApiResult): ApiFailure {
  if (answer.success) return failure(wording('支付数据解析失败', '支付信息加载失败，请重试'));
  return { ...answer, message: answer.message || '获取支付信息失败' };
}

function askToPayAgain(days: string[], onPay: () => Promise<void>): void {
  const of = days.length ? `（${[...new Set(days)].join('、')}）` : '';
  const question = `上次支付${of}的结果还在确认中。如已付款，请稍候，以免重复付款；确定没有付款，可以继续支付。`;
  showCustomConfirm('提示', question, '稍候', '继续支付', onPay);
}
