import {
  type PromotionActConfig,
  shopPromotionActConfig,
} from '../../api/promotions/promotionActConfig';

/**
 * Asks what there is to choose from and hands it over when it comes, unless the
 * returned function was called before. A form that gets none has choices of its own.
 */
export function awaitPromotionConfig(take: (config: PromotionActConfig) => void): () => void {
  let isWanted = true;
  void shopPromotionActConfig().then(({ data }) => {
    if (data && isWanted) take(data);
  });
  return () => {
    isWanted = false;
  };
}
