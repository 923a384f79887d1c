import { readAnswer } from '../../api/outcome';
import { parseBenefitPayOrderScreenModel } from '../../api/packages/benefitPayment';
import {
  type BenefitPurchaseRecord,
  benefitOrderBeforePayment,
  benefitPayRecord,
} from '../../api/packages/benefits';
import type { ApiResult } from '../../net/answer';
import { toNumber } from '../../util/numbers';
import { markOfPayment } from './paymentMarks';

/** What the shop bought. A payment that this phone knows of counts before the platform has heard of it. */
export async function fetchPurchases(
  page: { page_no?: number; page_size?: number } = {},
): Promise<ApiResult<BenefitPurchaseRecord[]>> {
  const answer = await benefitPayRecord(page);
  return answer.success
    ? { ...answer, data: await Promise.all(answer.data.map(withMark)) }
    : answer;
}

/** What is paid in the last minute may be cancelled before the platform hears of the payment. */
async function withMark(purchase: BenefitPurchaseRecord): Promise<BenefitPurchaseRecord> {
  const { status, order_id = '' } = purchase;
  const isPaid = (status === '0' || status === '2') && (await markOfPayment(order_id)) === 'paid';
  return isPaid ? { ...purchase, status: '1' } : purchase;
}

/** How an order stands, and the paid one with which it would share a day, if there is one. */
export async function findPurchase(orderId: string) {
  return readAnswer(await fetchPurchases(), (purchases) => {
    const found = purchases.find(({ order_id }) => order_id === orderId);
    const isPaid = found?.status === '1';
    const isRival = (other: BenefitPurchaseRecord) =>
      other !== found && other.status === '1' && found !== undefined && doOverlap(other, found);
    return { isPaid, price: found?.price, rival: purchases.find(isRival) };
  });
}

/** Whether an unpaid order still has time. Who may have paid it already is led to it, too, and not to another. */
export async function isPayable(orderId: string): Promise<boolean> {
  if (!orderId) return false;
  if (await markOfPayment(orderId)) return true;
  const { kind, success, data } = await benefitOrderBeforePayment(orderId);
  const timeLeft = parseBenefitPayOrderScreenModel(data)?.dateLineOfPayment;
  return kind === 'noAnswer' || (success && (toNumber(timeLeft) ?? 1) > 0);
}

type Booked = Pick<BenefitPurchaseRecord, 'benefit_name' | 'start_date' | 'end_date'>;

/** A package can't run twice on the same day. */
export function doOverlap(one: Booked, other: Booked): boolean {
  const [from = '', to = ''] = [one.start_date, one.end_date];
  const { benefit_name, start_date = '', end_date = '' } = other;
  return benefit_name === one.benefit_name && start_date <= to && from <= end_date;
}

export function daysText({ start_date, end_date }: BenefitPurchaseRecord): string {
  return `${start_date ?? ''}至${end_date ?? ''}`;
}
