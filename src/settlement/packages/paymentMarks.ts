import { createEvent } from '../../platform/eventBus';
import { getItem, removeItem, setItem } from '../../platform/keyValueStore';

/**
 * What this phone knows of the payment of a package before the platform does. "tried": the merchant left
 * to pay, and nobody has told yet how it ended. It is stored, since a phone may close the app meanwhile.
 */
type PaymentMark = 'tried' | 'paid';

/** By then the platform has heard of it, or the money has gone back. */
const VALID_FOR = 24 * 60 * 60_000;

/** A package was paid, perhaps after its page was left. */
export const packagePaid = createEvent('packagePaid');

export async function markPayment(orderId: string, mark: PaymentMark | undefined): Promise<void> {
  const stored = mark
    ? setItem(keyOf(orderId), `${mark} ${Date.now()}`)
    : removeItem(keyOf(orderId));
  await stored.catch(() => {});
  if (mark === 'paid') packagePaid.emit();
}

export async function markOfPayment(orderId: string): Promise<PaymentMark | undefined> {
  const stored = await getItem(keyOf(orderId)).catch(() => undefined);
  const [mark, since] = stored?.split(' ') ?? [];
  const isValid = Date.now() - Number(since) < VALID_FOR;
  return isValid && (mark === 'tried' || mark === 'paid') ? mark : undefined;
}

const keyOf = (orderId: string) => `packagePayment ${orderId}`;
