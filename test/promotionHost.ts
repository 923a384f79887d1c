import type { PromotionFormHost } from '../src/promotions/kit/promotionFormHost';

/** Opens the form of a promotion, and only listens. */
export const promotionHost: PromotionFormHost = {
  onClose: jest.fn(),
  onSuccess: jest.fn(),
  isShown: () => true,
  onViewCreatedActivity: jest.fn(),
  onSuccessBackHome: jest.fn(),
};
