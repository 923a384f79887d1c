import { asApiRecord, parseJsonIfString } from '../../api/values';
import { createEvent } from '../../platform/eventBus';
import { getItem, setItem } from '../../platform/keyValueStore';
import { getShopId } from '../../session/session';
import { createSerialQueue } from '../../util/serialQueue';

/**
 * What this phone knows of the payment of a package before the platform does. "tried": the merchant left
 * to pay, and nobody has told yet how it ended.
 */
type PaymentMark = 'tried' | 'paid';

/** As it is stored, since a phone may close the app meanwhile. */
interface Payment {
  mark: PaymentMark;
  shopId?: string;
  since: number;
}

/** By then the platform has heard of it, or the money has gone back. */
const VALID_FOR = 24 * 60 * 60_000;

const KEY = 'packagePayments';
const inTurn = createSerialQueue();

/** A package was paid, perhaps after its page was left. */
export const packagePaid = createEvent('packagePaid');

export async function markPayment(orderId: string, mark: PaymentMark | undefined): Promise<void> {
  await inTurn(async () => {
    const payments = await readPayments();
    // Its end may be told when another shop is open.
    const shopId = payments.get(orderId)?.shopId ?? (await getShopId().catch(() => undefined));
    if (mark) payments.set(orderId, { mark, shopId, since: Date.now() });
    else payments.delete(orderId);
    await setItem(KEY, JSON.stringify(Object.fromEntries(payments))).catch(() => {});
  });
  if (mark === 'paid') packagePaid.emit();
}

/** The marks of the open shop, by the ids of the orders. */
export async function paymentMarks(): Promise<ReadonlyMap<string, PaymentMark>> {
  const [payments, shopId] = await Promise.all([
    readPayments(),
    getShopId().catch(() => undefined),
  ]);
  const ours = [...payments].filter(([, payment]) => payment.shopId === shopId);
  return new Map(ours.map(([orderId, { mark }]) => [orderId, mark]));
}

async function readPayments(): Promise<Map<string, Payment>> {
  const stored = asApiRecord(parseJsonIfString(await getItem(KEY).catch(() => undefined)));
  const payments = Object.entries(stored as Record<string, Payment>);
  return new Map(payments.filter(([, { since }]) => Date.now() - since < VALID_FOR));
}
