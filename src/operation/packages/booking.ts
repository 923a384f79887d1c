import { createStore } from 'zustand/vanilla';
import { benefitOrderInfo } from '../../api/packages/benefitOrder';
import {
  type BenefitPurchaseRecord,
  benefitByType,
  benefitSchoolTime,
  type StorePromotionPackage,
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
import {
  daysText,
  doOverlap,
  fetchPurchases,
  isPayable,
} from '../../settlement/packages/purchases';
import { act } from '../../ui/act';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { isForSale, priceText } from './offer';

interface BookingState {
  /** What is known of the days, once the calendar was opened. */
  days?: BenefitTimeDic;
  isPicking: boolean;
  /** The chosen days, as "2027-01-05"; empty at first. */
  start: string;
  end: string;
  /** What the package gives and costs on those days. */
  gear?: GearByTypeInfo;
}

export type Booking = ReturnType<typeof createBooking>;

/** Books a package for some days. */
export function createBooking(offer: StorePromotionPackage) {
  const store = createStore<BookingState>(() => ({ isPicking: false, start: '', end: '' }));
  const { getState, setState } = store;
  const gearLoads = createLatest();
  const questions = createQuestions();

  return {
    offer,
    store,
    /** Which days are free, before the calendar opens. */
    questions,
    openCalendar,
    closeCalendar,
    choose,
    order,
  };

  async function openCalendar(): Promise<void> {
    const { type } = offer;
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

  /**
   * The price of other days must not stand beside the new ones, nor that of today beside an unpaid order
   * that is gone on with.
   */
  async function choose(startDate: Date, endDate: Date): Promise<void> {
    const isNewest = gearLoads.take();
    const start = formatGearPayYmd(startDate);
    const end = formatGearPayYmd(endDate);
    setState({ start, end, gear: undefined });
    const [{ data }, { data: purchases = [] }] = await Promise.all([
      benefitByType({ type: offer.type, start_date: start, end_date: end }),
      fetchPurchases(),
    ]);
    if (!isNewest()) return;
    const gear = parseGearByTypePayload(data);
    const unpaid = await findUnpaid(purchases, start, end);
    if (isNewest()) setState({ gear: unpaid ? { ...gear, ...priceOf(unpaid) } : gear });
  }

  /** Calls back with the id of the order: an unpaid one for the same days is gone on with. */
  async function order(onOrdered: (orderId: string) => void): Promise<void> {
    const { start, end } = getState();
    if (!start) {
      showTip('', '请选择开始时间');
      return;
    }
    if (!isForSale(offer) || !end) {
      showTip('提示', '套餐或日期信息不完整');
      return;
    }
    questions.drop();
    const { type, price } = offer;
    await act({
      on: orderOn(offer, getState()),
      async send() {
        const purchases = await fetchPurchases();
        // Who cannot look might pay twice for the same days.
        if (!purchases.success) return failure(purchases.message);
        const rival = rivalIn(purchases.data, start, end);
        if (rival) return failure(`${daysText(rival)}已购买该套餐，日期重叠，请重新选择`);
        const unpaid = await findUnpaid(purchases.data, start, end);
        return unpaid
          ? { success: true, data: orderOf(unpaid) }
          : benefitOrderInfo({ type, price, startTime: start, endTime: end });
      },
      wanted: 'unpaid',
      async wasDone() {
        const { data: purchases } = await fetchPurchases();
        const unpaid = purchases && (await findUnpaid(purchases, start, end));
        return unpaid ? { data: orderOf(unpaid) } : purchases && false;
      },
      refused: '创建订单失败',
      about: offer.title,
      onDone: (created) => created && onOrdered(created.orderId),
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
      const isSame = benefit_name === offer.title && start_date === start && end_date === end;
      if (status === '0' && isSame && (await isPayable(order_id))) return purchase;
    }
    return undefined;
  }

  /** A paid order with which the new one would share a day. One that is not paid yet takes no day. */
  function rivalIn(
    purchases: readonly BenefitPurchaseRecord[],
    start_date: string,
    end_date: string,
  ) {
    const wanted = { benefit_name: offer.title, start_date, end_date };
    return purchases.find((purchase) => purchase.status === '1' && doOverlap(purchase, wanted));
  }
}

function orderOf({ order_id = '' }: BenefitPurchaseRecord) {
  return { orderId: order_id };
}

function priceOf({ price = '' }: BenefitPurchaseRecord) {
  return {
    activity_desc: '所选日期已有待支付订单，将继续支付该订单',
    discount_desc: priceText({ price }),
    original_desc: '',
  };
}

/** Names the order for `useActing`. Another package, or other days, need not wait for it. */
export function orderOn(
  { type }: StorePromotionPackage,
  days: Pick<BookingState, 'start' | 'end'>,
) {
  return `package ${type} from ${days.start} to ${days.end}`;
}
