import type { ShopActivityPromotionType } from './promotionTypes';

/** Whom a form tells that its promotion was published, or that the merchant wants to see it. */
export type PublishHost = Pick<PromotionFormHost, 'onSuccess' | 'isShown'> &
  Partial<Pick<PromotionFormHost, 'onViewCreatedActivity'>>;

/** What every form of a promotion tells whoever opened it. */
export interface PromotionFormHost {
  onClose: () => void;
  /** The promotion of that title was published. The form goes on to say so, if it `isShown` still. */
  onSuccess: (title: string) => void;
  isShown: () => boolean;
  /** The merchant wants to see it. */
  onViewCreatedActivity: (promotionId: string, promotionType: ShopActivityPromotionType) => void;
  /** The merchant wants to go back to where promotions begin. */
  onSuccessBackHome: () => void;
}
