import {
  type PromotionActConfig,
  shopPromotionActConfig,
} from '../../api/promotions/promotionActConfig';
import { takeShopTicket } from '../../session/appEvents';

/**
 * Asks what there is to choose from and hands it over when it comes, unless the
 * returned function was called before. A form that gets none has choices of its own.
 */
export function awaitPromotionConfig(take: (config: PromotionActConfig) => void): () => void {
  let isWanted = true;
  const isSameShop = takeShopTicket();
  void shopPromotionActConfig().then(({ data }) => {
    if (data && isWanted && isSameShop()) take(data);
  });
  return () => {
    isWanted = false;
  };
}
