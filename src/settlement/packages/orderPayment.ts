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
import {
  benefitOrderBeforePayment,
  benefitOrderDetail,
  benefitOrderPaid,
} from '../../api/packages/benefits';
import { takeShopTicket } from '../../session/appEvents';
import { showOnlyWay, showRefusal, showTip } from '../../ui/dialogs';
import { addInAppWebViewDismissListener, openUrlSafe } from '../../ui/webPages/webPages';
import { createCountdown } from '../../util/countdown';
import { createLatest } from '../../util/latest';
import { toNumber } from '../../util/numbers';
import { payInWeChat } from './payInWeChat';

interface OrderPaymentState {
  isLoading: boolean;
  /** Why there is nothing to pay. */
  error?: string;
  order?: BenefitPayOrderScreenModel;
  secondsLeft: number;
  isPaying: boolean;
}

/** Where the payment leads. */
interface Ways {
  /** To where one can order anew. */
  onBack: () => void;
  onPaySuccess: (amount: string, orderId: string) => void;
}

/** A payment that was begun in time may end so long after it. */
const GRACE = 30_000;
/** Who comes back from WeChat has its answer at once, or never. */
const ANSWER_TIME = 3000;

/** An order that is to be paid in time. */
export function createOrderPayment(orderId: string) {
  const store = createStore<OrderPaymentState>(() => ({
    isLoading: true,
    secondsLeft: 0,
    isPaying: false,
  }));
  const { getState, setState } = store;
  const payments = createLatest();
  const countdown = createCountdown((secondsLeft) => {
    setState({ secondsLeft });
    if (secondsLeft === 0) endTime();
  });
  let isOpen = () => false;
  let ways: Ways | undefined;
  let isTimeUp = false;
  /** From the first try on, only the service knows whether the order is paid. */
  let wasTried = false;
  let isInWeChat = false;
  let isCashierOpen = false;

  return { store, start, comeBack, choose, pay };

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
    const id = orderId.trim();
    if (!id) {
      setState({ isLoading: false, error: '订单号无效' });
      return;
    }
    const answer = await benefitOrderBeforePayment(id);
    if (!isOpen()) return;
    if (!answer.success) {
      setState({ isLoading: false, error: answer.message || '获取支付信息失败' });
      return;
    }
    const order = parseBenefitPayOrderScreenModel(answer.data);
    if (order) {
      setState({ isLoading: false, order });
      countdown.start(Math.floor((toNumber(order.dateLineOfPayment) ?? 0) / 1000));
    } else {
      setState({ isLoading: false, error: '支付数据解析失败' });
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

  async function pay(): Promise<void> {
    const { order, isPaying } = getState();
    if (!order || isPaying) return;
    const payType = order.paywayList.find(({ selected }) => selected)?.payway_id;
    if (!payType) {
      showTip('提示', '请选择支付方式');
      return;
    }
    const isNewest = payments.take();
    setState({ isPaying: true });
    const answer = await benefitOrderPaid({ order_id: order.orderId, payType });
    if (!isOpen()) return;
    if (answer.success) {
      wasTried = true;
      await payBy(payType, parseBenefitPayResultFromPaidApi(answer.data), isNewest);
    } else if (wasTried && (await isPaid())) {
      succeed();
    } else {
      showRefusal('发起支付失败', answer.message);
    }
    if (isNewest()) stopPaying();
  }

  async function payBy(
    payType: string,
    payment: BenefitPayResult,
    isNewest: () => boolean,
  ): Promise<void> {
    switch (payType) {
      case BENEFIT_PAYWAY_WECHAT: {
        isInWeChat = true;
        const trouble = await payInWeChat(payment);
        if (!trouble) succeed();
        else if (isOpen() && isNewest()) showTip('提示', trouble);
        break;
      }
      case BENEFIT_PAYWAY_ALIPAY:
        if (payment.sign.trim()) openCashier('请在浏览器或支付宝内完成支付');
        else showTip('提示', '支付宝下单参数异常');
        break;
      case BENEFIT_PAYWAY_UNIONPAY:
        if (payment.tn.trim()) showTip('提示', '云闪付请在浏览器或云闪付 App 内完成支付');
        openCashier('无法打开收银台');
        break;
      default:
        showTip('提示', '暂不支持的支付方式');
    }
  }

  function openCashier(failed: string): void {
    const url = buildBenefitOrderH5PayUrl(getState().order?.orderId);
    isCashierOpen = openUrlSafe(url, () => showTip('提示', failed));
  }

  /** The cashier's page tells nobody how it went. */
  async function leaveCashier(): Promise<void> {
    if (!isCashierOpen) return;
    isCashierOpen = false;
    setState({ isPaying: true });
    const wasPaid = await isPaid();
    if (!isOpen()) return;
    if (wasPaid) succeed();
    stopPaying();
  }

  function stopPaying(): void {
    payments.drop();
    isInWeChat = false;
    setState({ isPaying: false });
    void tellTimeout();
  }

  /** The app is in sight again, perhaps from WeChat. */
  function comeBack(): void {
    if (isInWeChat) setTimeout(stopWaiting, ANSWER_TIME);
  }

  /** WeChat says nothing when one leaves it by the phone's own keys. */
  async function stopWaiting(): Promise<void> {
    if (!isInWeChat || !isOpen()) return;
    if (await isPaid()) succeed();
    else if (isInWeChat) stopPaying();
  }

  function endTime(): void {
    isTimeUp = true;
    if (isInWeChat) setTimeout(stopWaiting, GRACE);
    void tellTimeout();
  }

  /** Nobody shall order anew while a payment is under way, or after one that nobody told us of. */
  async function tellTimeout(): Promise<void> {
    if (!isTimeUp || getState().isPaying || isCashierOpen) return;
    isTimeUp = false;
    const wasPaid = wasTried && (await isPaid());
    if (!isOpen()) return;
    if (wasPaid) succeed();
    else if (wasPaid === undefined) setTimeout(endTime, ANSWER_TIME);
    else showOnlyWay('支付超时请重新下单', '重新下单', () => ways?.onBack());
  }

  /** Undefined when the service cannot be asked now, as right after the phone woke up. */
  async function isPaid(): Promise<boolean | undefined> {
    const { data } = await benefitOrderDetail(orderId);
    return data && data.status === '1';
  }

  function succeed(): void {
    const { order } = getState();
    if (!order || !isOpen()) return;
    countdown.stop();
    isTimeUp = false;
    ways?.onPaySuccess(order.amount, order.orderId);
  }
}
