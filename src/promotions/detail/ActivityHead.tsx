import {
  activityStatusText,
  normalizeShopActivityItemFromApi,
} from '../../api/promotions/shopPromotions';
import { SectionCard } from '../../ui/SectionCard';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { PromotionFacts } from '../kit/PromotionCard';
import { activityTypeOf } from './activitySummary';

/** The same facts as in the list, as fresh as the detail has them. */
export function ActivityHead({ detail }: { detail: ShopActivityDetail }) {
  const promotion = normalizeShopActivityItemFromApi({
    ...detail,
    promotion_type: activityTypeOf(detail),
  });
  return (
    <SectionCard>
      <PromotionFacts
        promotion={promotion}
        title={promotion.promotion_name || '-'}
        status={activityStatusText(promotion) || '-'}
      />
    </SectionCard>
  );
}
