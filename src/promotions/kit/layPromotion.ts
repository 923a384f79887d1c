import type { PromotionTimeSetting } from '../../api/promotions/storePromotion';
import { isSame, layOver } from '../../util/layOver';
import { plainText } from '../../util/text';

/** What a form sends, as far as it matters here. */
export interface PromotionBody {
  promotion_name: string;
  promotion_id?: string;
  open_type?: number;
  time_setting?: PromotionTimeSetting;
  /** Whether its goods have a price in yuan or a discount in percent. */
  type?: number;
  goods_list?: readonly { goods_id: string }[];
}

/**
 * For `changesSince`: lays what was touched in the form of a promotion over the promotion as it is by now.
 * Some fields mean nothing without each other, and come from the same phone: one made special prices of
 * 12 yuan into discounts of 80 percent, the other sets a price of 11. Then all prices are those of the other,
 * and no dish costs 11 percent.
 */
export function layPromotion<Body extends PromotionBody>(
  stored: Body,
  opened: Body,
  typed: Body,
): Body {
  const together = (...names: (keyof PromotionBody)[]) => {
    const isTouched = names.some((name) => !isSame(typed[name], opened[name]));
    const phone = isTouched ? typed : stored;
    return Object.fromEntries(names.map((name) => [name, phone[name]]));
  };
  return {
    ...layOver(stored, opened, typed, ({ goods_id }) => plainText(goods_id)),
    ...together('open_type', 'time_setting'),
    ...(stored.type !== typed.type && together('type', 'goods_list')),
  };
}
