import type { Fields } from '../core/call';
import { service } from '../core/service';
import type { Promotion, PromotionType } from './promotion';
import { promotionOf } from './promotionBook';
import { reduceDetail } from './reduce';
import { promotionRow } from './shopPromotions';

const { get } = service('promotion_base');

/** What this call knows beside the row, by kind; of the others it knows nothing. */
const DETAILS: Partial<Record<PromotionType, (promotion: Promotion) => Fields>> = {
  4: reduceDetail,
};

export const promotionDetailOperations = [
  get('/pub/shop/shopPromotionDetail', (call) => {
    const promotion = promotionOf(call);
    const detail = DETAILS[promotion.type];
    return detail ? { ...promotionRow(promotion, call.now), ...detail(promotion) } : {};
  }),
];
