import type {
  PromotionActConfig,
  PromotionConfigOption,
} from '../../api/promotions/promotionActConfig';
import { leadingInt } from '../../util/numbers';
import type { CouponPickerItem } from '../kit/CouponPickerSheet';
import { offeredOptions, PARTNER_OPTIONS } from '../kit/promotionOptions';

const NEW_IN_SHOP = '3';

/** For whom a coupon can be. Newcomers to the shop alone are not on offer. */
export function couponUsers(config?: PromotionActConfig): PromotionConfigOption[] {
  const { coupon_partner_list, partner_list } = config ?? {};
  return offeredOptions(coupon_partner_list, partner_list, PARTNER_OPTIONS).filter(
    ({ value }) => value !== NEW_IN_SHOP,
  );
}

/** The same, as a shop chooses it for each of its coupons: what sells best comes first. */
export function couponUserItems(config?: PromotionActConfig): CouponPickerItem[] {
  const users = couponUsers(config);
  const known = KNOWN_USERS.filter(({ value }) => users.some((user) => user.value === value));
  const others = users.filter(({ value }) => !KNOWN_USERS.some((user) => user.value === value));
  return [...known, ...others.map(({ value, title }) => ({ value, label: title.trim() }))];
}

const KNOWN_USERS: readonly CouponPickerItem[] = [
  { value: '1', label: '新用户可用' },
  { value: '2', label: '老用户可用' },
  { value: '0', label: '全部可用', subtitle: '建议新老用户配置不同的面额优惠券' },
];

/** For how many days a coupon can be used once a customer has it. */
export function couponPeriods(config?: PromotionActConfig): CouponPickerItem[] {
  const offered = config?.coupon_valid_time ?? [];
  if (offered.length === 0) return ANY_PERIOD;
  return offered.map((option) => {
    const [value, title] = [option.value.trim(), option.title.trim()];
    // An option without a title is titled with its value.
    return { value, label: title && title !== value ? title : periodLabel(value) };
  });
}

const ANY_PERIOD = Array.from({ length: 31 }, (_, index) => {
  const value = String(index + 1);
  return { value, label: periodLabel(value) };
});

export function periodLabel(value: string): string {
  return leadingInt(value) ? `${leadingInt(value)}日内有效` : value;
}
