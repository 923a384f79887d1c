import type { BenefitPurchaseRecord, StorePromotionPackage } from '../../api/packages/benefits';
import { toNumber } from '../../util/numbers';

/** Without a type and a price nobody can buy it. */
export function isForSale({ type, price }: StorePromotionPackage): boolean {
  return [type, price].every((value) => value && value !== '0');
}

/** How many days a purchase covers: a week, unless the package says otherwise. */
export function daysOf({ day }: StorePromotionPackage): number {
  return Math.max(1, toNumber(day) || 7);
}

/** The price as a number of yuan, without its sign. */
export function barePrice({ price = '' }: StorePromotionPackage): string {
  return price.replace(/^¥\s*/, '');
}

export function priceText({ price = '' }: Pick<StorePromotionPackage, 'price'>): string {
  return price.includes('¥') ? price : `¥${price}`;
}

/** What an order came to. */
export function paidText({ price }: BenefitPurchaseRecord): string {
  return price ? `￥${price}` : '--';
}

const STATUSES: Record<string, string> = {
  0: '待支付',
  1: '已支付',
  2: '已取消',
  3: '已退款',
};

/** Empty for a status that nobody knows. */
export function statusText({ status = '' }: BenefitPurchaseRecord): string {
  return STATUSES[status] ?? '';
}

/** What is read out, no longer than so many characters. */
export function cutText(text: string, length: number): string {
  return text.length > length ? `${text.slice(0, length)}…` : text;
}
