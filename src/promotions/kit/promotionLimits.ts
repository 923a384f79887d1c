/** The most coupons in one promotion, by the layout of the form. */
export const MAX_COUPONS_GROUPED = 3;
export const MAX_COUPONS_DETAILED = 4;

/** The most sizes of group in one group-buy. */
export const MAX_GROUP_TIERS = 10;

/** Sent for "no limit"; what is not below it is none. */
export const PROMO_UNLIMITED_VALUE = 9999;
