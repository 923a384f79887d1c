import type { ShopActivityPromotionType } from './promotionTypes';

/** What every form of a promotion tells whoever opened it. */
export interface PromotionFormHost {
  onClose: () => void;
  /** A promotion was published. The form goes on to say so. */
  onSuccess: () => void;
  /** The merchant wants to see it. */
  onViewCreatedActivity: (promotionId: string, promotionType: ShopActivityPromotionType) => void;
  /** The merchant wants to go back to where promotions begin. */
  onSuccessBackHome: () => void;
}
