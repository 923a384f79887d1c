import { createStore } from 'zustand/vanilla';
import { benefitOrderInfo } from '../../api/packages/benefitOrder';
import {
  type BenefitPurchaseRecord,
  benefitByType,
  benefitSchoolTime,
  type StorePromotionPackage,
  storePromotion,
} from '../../api/packages/benefits';
import { isApiRecord } from '../../api/values';
import { failure } from '../../net/answer';
import { createQuestions } from '../../records/questions';
import {
  type BenefitTimeDic,
  normalizeBenefitTimeDic,
} from '../../settlement/packages/benefitDays';
import { type GearByTypeInfo, parseGearByTypePayload } from '../../settlement/packages/gearByType';
import { formatGearPayYmd } from '../../settlement/packages/gearPayCalendar';
import type { Booked } from '../../settlement/packages/paymentMarks';
import { daysText, isPayable, newestPurchases, rivalOf } from '../../settlement/packages/purchases';
import { act } from '../../ui/act';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { isForSale, priceText } from './offer';

interface BookingState {
  /** The package as the platform offers it by now. */
  offer: StorePromotionPackage;
  /** What is known of the days, once the calendar was opened. */
  days?: BenefitTimeDic;
  isPicking: boolean;
  /** The chosen days, as "2027-01-05"; empty at first. */
  start: string;
  end: string;
  /** What the package gives and costs on those days, once that is known or could not be read. */
  gear?: GearByTypeInfo;
}

export type Booking = ReturnType<typeof createBooking>;

const NO_PRICE = { discount_desc: '价格以支付页为准', activity_desc: '', original_desc: '' };

/** Books a package for some days. */
export function createBooking(offer: StorePromotionPackage) {
  const { type, title } = offer;
  const store = createStore<BookingState>(() => ({ offer, isPicking: false, start: '', end: '' }));
  const { getState, setState } = store;
  const gearLoads = createLatest();
  const questions = createQuestions();

  return {
    title,
    store,
    /** Which days are free, before the calendar opens. */
    questions,
    openCalendar,
    closeCalendar,
    choose,
    order,
  };

  async function openCalendar(): Promise<void> {
    if (!type) {
      showTip('提示', '套餐信息不完整');
      return;
    }
    const answer = await questions.ask('days', () => benefitSchoolTime({ type }));
    if (!answer) return;
    if (answer.success && isApiRecord(answer.data)) {
      setState({ days: normalizeBenefitTimeDic(answer.data) });
    }
    // Days that were known before do for once. With none, taken days would look free.
    if (answer.success || getState().days) setState({ isPicking: true });
    else showRefusal('日期加载失败', answer.message);
  }

  function closeCalendar(): void {
    setState({ isPicking: false });
  }

  async function choose(startDate: Date, endDate: Date): Promise<void> {
    setState({ start: formatGearPayYmd(startDate), end: formatGearPayYmd(endDate) });
    await loadPrice();
  }

  /**
   * The price of other days must not stand beside the new ones, nor that of today beside an unpaid order
   * that is gone on with.
   */
  async function loadPrice(): Promise<void> {
    const isNewest = gearLoads.take();
    const { start, end } = getState();
    setState({ gear: undefined });
    const [{ data }, { data: purchases = [] }, { data: offers = [] }] = await Promise.all([
      benefitByType({ type, start_date: start, end_date: end }),
      newestPurchases(),
      storePromotion(),
    ]);
    const unpaid = await findUnpaid(purchases, start, end);
    if (!isNewest()) return;
    setState({
      offer: offers.find((each) => each.type === type && each.title === title) ?? getState().offer,
      gear: { ...(parseGearByTypePayload(data) ?? NO_PRICE), ...(unpaid && priceOf(unpaid)) },
    });
  }

  /** Calls back with the order: an unpaid one for the same days is gone on with. */
  async function order(onOrdered: (orderId: string, booked: Booked) => void): Promise<void> {
    const { offer: latest, start, end } = getState();
    if (!start) {
      showTip('', '请选择开始时间');
      return;
    }
    if (!isForSale(latest) || !end) {
      showTip('提示', '套餐或日期信息不完整');
      return;
    }
    questions.drop();
    const booked = { benefit_name: title, start_date: start, end_date: end };
    await act({
      on: orderOn(getState()),
      async send() {
        const purchases = await newestPurchases();
        // Who cannot look might pay twice for the same days.
        if (!purchases.success) return failure(purchases.message);
        const rival = rivalOf(booked, purchases.data);
        if (rival) return failure(`${daysText(rival)}已购买该套餐，日期重叠，请重新选择`);
        const unpaid = await findUnpaid(purchases.data, start, end);
        return unpaid
          ? { success: true, data: orderOf(unpaid) }
          : benefitOrderInfo({ type, price: latest.price, startTime: start, endTime: end });
      },
      wanted: 'unpaid',
      async wasDone() {
        const { data: purchases } = await newestPurchases();
        const unpaid = purchases && (await findUnpaid(purchases, start, end));
        return unpaid ? { data: orderOf(unpaid) } : purchases && false;
      },
      refused: '创建订单失败',
      about: title,
      onDone: (created) => created && onOrdered(created.orderId, booked),
      // The package may cost something else by now: the next press goes by what stands there then.
      onRefused: loadPrice,
    });
  }

  /** An order for the same days that can still be paid. The platform lists some as unpaid after their time. */
  async function findUnpaid(
    purchases: readonly BenefitPurchaseRecord[],
    start: string,
    end: string,
  ): Promise<BenefitPurchaseRecord | undefined> {
    for (const purchase of purchases) {
      const { order_id = '', status, benefit_name, start_date, end_date } = purchase;
      const isSame = benefit_name === title && start_date === start && end_date === end;
      if (status === '0' && isSame && (await isPayable(order_id))) return purchase;
    }
    return undefined;
  }
}

function orderOf({ order_id = '' }: BenefitPurchaseRecord) {
  return { orderId: order_id };
}

function priceOf({ price }: BenefitPurchaseRecord) {
  return {
    activity_desc: '所选日期已有待支付订单，将继续支付该订单',
    discount_desc: price ? priceText({ price }) : NO_PRICE.discount_desc,
    original_desc: '',
  };
}

/** Names the order for `useActing`. Another package, or other days, need not wait for it. */
export function orderOn({ offer, start, end }: BookingState) {
  return `package ${offer.type} from ${start} to ${end}`;
}
