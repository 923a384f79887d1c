import { readAnswer } from '../../api/outcome';
import { parseBenefitPayOrderScreenModel } from '../../api/packages/benefitPayment';
import {
  type BenefitPurchaseRecord,
  benefitOrderBeforePayment,
  benefitPayRecord,
} from '../../api/packages/benefits';
import type { ApiResult } from '../../net/answer';
import { toNumber } from '../../util/numbers';
import { type Booked, markedPayments, type PaymentMark } from './paymentMarks';

/** `isUnsure`: the merchant left to pay it on this phone, and nobody has told yet how that ended. */
type Purchase = BenefitPurchaseRecord & { isUnsure?: boolean };

/** What the shop bought. A payment that this phone knows of counts before the platform has heard of it. */
export async function fetchPurchases(
  page: { page_no?: number; page_size?: number } = {},
): Promise<ApiResult<Purchase[]>> {
  const answer = await benefitPayRecord(page);
  const payments = await markedPayments();
  return readAnswer(answer, (purchases) =>
    purchases.map((purchase) => withMark(purchase, payments.get(purchase.order_id ?? '')?.mark)),
  );
}

/** The newest of them, and those that this phone has paid, or tried to, and the platform does not list yet. */
export async function newestPurchases(): Promise<ApiResult<Purchase[]>> {
  const answer = await fetchPurchases();
  const payments = await markedPayments();
  return readAnswer(answer, (listed) => {
    const ids = new Set(listed.map(({ order_id }) => order_id));
    const unlisted = [...payments].filter(([order_id]) => !ids.has(order_id));
    return [
      ...listed,
      ...unlisted.map(([order_id, { booked, mark }]) =>
        withMark({ ...booked, order_id, status: '0' }, mark),
      ),
    ];
  });
}

function withMark(purchase: BenefitPurchaseRecord, mark?: PaymentMark): Purchase {
  // Of what was paid, or paid back, the platform knows more than this phone.
  if (!mark || purchase.status === '1' || purchase.status === '3') return purchase;
  // What is paid in the last minute may be cancelled before the platform hears of the payment.
  return { ...purchase, ...(mark === 'paid' && { status: '1' }), isUnsure: mark === 'tried' };
}

/** How an order stands, and which others are or may be paid for one of its days. */
export async function findPurchase(orderId: string, booked: Booked) {
  return readAnswer(await newestPurchases(), (purchases) => {
    const found = purchases.find(({ order_id }) => order_id === orderId);
    const wanted = found ?? booked;
    return {
      isPaid: found?.status === '1',
      price: found?.price,
      rival: rivalOf(wanted, purchases),
      /** Of those that may be paid, itself among them. */
      unsureDays: purchases
        .filter((each) => each.isUnsure && doOverlap(each, wanted))
        .map(daysText),
    };
  });
}

/** Whether an unpaid order still has time. */
export async function isPayable(orderId: string): Promise<boolean> {
  const { kind, success, data } = await benefitOrderBeforePayment(orderId);
  const timeLeft = parseBenefitPayOrderScreenModel(data)?.dateLineOfPayment;
  return kind === 'noAnswer' || (success && (toNumber(timeLeft) ?? 1) > 0);
}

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

export function daysText({ start_date, end_date }: Booked): string {
  return `${start_date ?? ''}至${end_date ?? ''}`;
}
