import { leadingInt } from '../../util/numbers';
import { typedCount } from '../../util/typed';
import { PROMO_UNLIMITED_VALUE } from './promotionLimits';

/** "No limit", or a number as it was typed. The number stays while there is no limit. */
export interface PurchaseLimit {
  isUnlimited: boolean;
  text: string;
}

export const UNLIMITED: PurchaseLimit = { isUnlimited: true, text: '1' };

/** Of a promotion that is copied without its limits: the merchant says it. */
export const UNTOLD: PurchaseLimit = { isUnlimited: false, text: '' };

/** A limit of a saved promotion. */
export function readLimit(saved: unknown): PurchaseLimit {
  const count = leadingInt(saved);
  if (count === undefined || count >= PROMO_UNLIMITED_VALUE) return UNLIMITED;
  return { isUnlimited: false, text: String(count) };
}

/** As it is sent; nothing when the typed text is no count of at least one. */
export function limitToSend({ isUnlimited, text }: PurchaseLimit): number | undefined {
  if (isUnlimited) return PROMO_UNLIMITED_VALUE;
  return typedCount(text) || undefined;
}

/** "每单限购3件", after what is limited. */
export function limitText(limit: PurchaseLimit, what: string): string {
  if (limit === UNTOLD) return `${what}未填写`;
  const count = limit.isUnlimited ? undefined : typedCount(limit.text);
  const isLimit = count !== undefined && count < PROMO_UNLIMITED_VALUE;
  return isLimit ? `${what}${count}件` : '不限量';
}
