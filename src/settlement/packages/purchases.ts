import { readAnswer } from '../../api/outcome';
import { parseBenefitPayOrderScreenModel } from '../../api/packages/benefitPayment';
import {
  type BenefitPurchaseRecord,
  benefitOrderBeforePayment,
  benefitPayRecord,
} from '../../api/packages/benefits';
import type { ApiResult } from '../../net/answer';
import { toNumber } from '../../util/numbers';
import { paymentMarks } from './paymentMarks';

/** `isUnsure`: the merchant left to pay it on this phone, and nobody has told yet how that ended. */
type Purchase = BenefitPurchaseRecord & { isUnsure?: boolean };

/** What the shop bought. A payment that this phone knows of counts before the platform has heard of it. */
export async function fetchPurchases(
  page: { page_no?: number; page_size?: number } = {},
): Promise<ApiResult<Purchase[]>> {
  const answer = await benefitPayRecord(page);
  const marks = await paymentMarks();
  return readAnswer(answer, (purchases) =>
    purchases.map((purchase): Purchase => {
      const { status, order_id = '' } = purchase;
      // What is paid, or paid back, is known.
      const mark = status === '1' || status === '3' ? undefined : marks.get(order_id);
      // What is paid in the last minute may be cancelled before the platform hears of the payment.
      return mark === 'paid' ? { ...purchase, status: '1' } : { ...purchase, isUnsure: !!mark };
    }),
  );
}

/** How an order stands, and which others are or may be paid for one of its days. */
export async function findPurchase(orderId: string) {
  const answer = await fetchPurchases();
  const marks = await paymentMarks();
  return readAnswer(answer, (purchases) => {
    const found = purchases.find(({ order_id }) => order_id === orderId);
    // Of an order that is not listed yet nobody knows the days.
    const mayOverlap = (other: Purchase) => !found || doOverlap(other, found);
    const unsure = purchases.filter((each) => each.isUnsure && mayOverlap(each));
    const isListed = (id: string) => purchases.some(({ order_id }) => order_id === id);
    const isOneUnlisted = [...marks.keys()].some((id) => id !== orderId && !isListed(id));
    return {
      isPaid: found?.status === '1',
      price: found?.price,
      rival: found && rivalOf(found, purchases),
      /** Others that may be paid; their days, as far as they are known. */
      isAnotherUnsure: unsure.length > 0 || isOneUnlisted,
      unsureDays: unsure.map(daysText),
    };
  });
}

/** Whether an unpaid order still has time. */
export async function isPayable(orderId: string): Promise<boolean> {
  const { kind, success, data } = await benefitOrderBeforePayment(orderId);
  const timeLeft = parseBenefitPayOrderScreenModel(data)?.dateLineOfPayment;
  return kind === 'noAnswer' || (success && (toNumber(timeLeft) ?? 1) > 0);
}

type Booked = Pick<BenefitPurchaseRecord, 'benefit_name' | 'start_date' | 'end_date'>;

/** The paid order with which one for those days would share a day. One that is not paid yet takes no day. */
export function rivalOf(wanted: Booked, purchases: readonly Purchase[]) {
  return purchases.find((other) => other.status === '1' && doOverlap(other, wanted));
}

/** A package can't run twice on the same day. */
function doOverlap(one: Booked, other: Booked): boolean {
  const [from = '', to = ''] = [one.start_date, one.end_date];
  const { benefit_name, start_date = '', end_date = '' } = other;
  return benefit_name === one.benefit_name && start_date <= to && from <= end_date;
}

export function daysText({ start_date, end_date }: BenefitPurchaseRecord): string {
  return `${start_date ?? ''}至${end_date ?? ''}`;
}
