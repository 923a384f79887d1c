import type { BenefitPurchaseRecord } from '../../api/packages/benefits';
import { asApiRecord, parseJsonIfString } from '../../api/values';
import { createEvent } from '../../platform/eventBus';
import { getItem, setItem } from '../../platform/keyValueStore';
import { getShopId } from '../../session/session';
import { createSerialQueue } from '../../util/serialQueue';

/** Which package an order is for, and on which days. */
export type Booked = Pick<BenefitPurchaseRecord, 'benefit_name' | 'start_date' | 'end_date'>;

/**
 * What this phone knows of the payment of a package before the platform does. "tried": the merchant left
 * to pay, and nobody has told yet how it ended.
 */
export type PaymentMark = 'tried' | 'paid';

/** As it is stored, since a phone may close the app meanwhile. */
interface Payment {
  mark: PaymentMark;
  booked: Booked;
  shopId?: string;
  since: number;
}

/** By then the platform has heard of it, or the money has gone back. */
const VALID_FOR = 24 * 60 * 60_000;

const KEY = 'packagePayments';
const inTurn = createSerialQueue();
/** What a full phone has no room for is remembered until the app ends. */
let unstored: string | undefined;

/** A package was paid, perhaps after its page was left. */
export const packagePaid = createEvent('packagePaid');

export async function markPayment(
  orderId: string,
  booked: Booked,
  mark: PaymentMark | undefined,
): Promise<void> {
  await inTurn(async () => {
    const payments = await readPayments();
    // Its end may be told when another shop is open.
    const shopId = payments.get(orderId)?.shopId ?? (await getShopId().catch(() => undefined));
    if (mark) payments.set(orderId, { mark, booked, shopId, since: Date.now() });
    else payments.delete(orderId);
    const text = JSON.stringify(Object.fromEntries(payments));
    unstored = await setItem(KEY, text).then(
      () => undefined,
      () => text,
    );
  });
  if (mark === 'paid') packagePaid.emit();
}

/** Those of the open shop, by the ids of the orders. */
export async function markedPayments(): Promise<ReadonlyMap<string, Payment>> {
  const [payments, shopId] = await Promise.all([
    readPayments(),
    getShopId().catch(() => undefined),
  ]);
  return new Map([...payments].filter(([, payment]) => payment.shopId === shopId));
}

async function readPayments(): Promise<Map<string, Payment>> {
  const text = unstored ?? (await getItem(KEY).catch(() => undefined));
  const stored = asApiRecord(parseJsonIfString(text));
  const payments = Object.entries(stored as Record<string, Payment>);
  return new Map(payments.filter(([, { since }]) => Date.now() - since < VALID_FOR));
}
