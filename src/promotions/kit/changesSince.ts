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

/** Gives what is stored by now, with what was typed laid over it. */
export type Changes<Body> = (stored: Body, typed: Body) => Body;

/**
 * What was touched in a form since it was opened, or saved. A save whose answer was lost may have
 * arrived all the same: what the merchant has put back since is then a change, too.
 */
export function changesSince<Body extends PromotionBody>(opened: Body): Changes<Body> {
  let known = opened;
  let sent: Body | undefined;
  return (stored, typed) => {
    if (sent && isSame(lay(stored, known, sent), stored)) known = sent;
    sent = typed;
    return lay(stored, known, typed);
  };
}

function lay<Body extends PromotionBody>(stored: Body, opened: Body, typed: Body): Body {
  /** For fields that mean nothing without each other: all of them come from the same phone. */
  const together = (...names: (keyof PromotionBody)[]) => {
    const isTouched = names.some((name) => !isSame(typed[name], opened[name]));
    const phone = isTouched ? typed : stored;
    return Object.fromEntries(names.map((name) => [name, phone[name]]));
  };
  return {
    ...layOver(stored, opened, typed, ({ goods_id }) => plainText(goods_id)),
    ...together('open_type', 'time_setting'),
    // A price in yuan must not become a discount in percent.
    ...(stored.type !== typed.type && together('type', 'goods_list')),
  };
}
