import {
  activityStatusText,
  normalizeShopActivityItemFromApi,
} from '../../api/promotions/shopPromotions';
import { SectionCard } from '../../ui/SectionCard';
import { ActivityDetailLine } from '../kit/ActivityDetailLine';
import { normalizeDateTimeForPromoApi } from '../kit/activityTimes';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { promotionLines } from '../kit/PromotionCard';
import { PromotionCardHead } from '../kit/PromotionCardHead';
import { activityTypeOf } from './activitySummary';

/** The same facts as in the list, as fresh as the detail has them, and to the second. */
export function ActivityHead({ detail }: { detail: ShopActivityDetail }) {
  const promotion = normalizeShopActivityItemFromApi({
    ...detail,
    promotion_type: activityTypeOf(detail),
  });
  const status = activityStatusText(promotion) || promotion.status || '-';
  return (
    <SectionCard>
      <PromotionCardHead name={promotion.promotion_name || '-'} status={status} />
      {promotionLines(promotion).map(([label, value]) => (
        <ActivityDetailLine
          key={label}
          muted={`${label}：`}
          val={normalizeDateTimeForPromoApi(value)}
        />
      ))}
    </SectionCard>
  );
}
