import { type ShopActivityItem, shopActivityList } from '../../api/promotions/shopPromotions';
import type { StoredPromotion } from '../../api/promotions/storePromotion';
import type { ApiResult } from '../../net/answer';
import { createNewcomers } from '../../records/newcomers';
import { normalizeDateTimeForPromoApi } from './activityTimes';
import type { PublishHost } from './promotionFormHost';
import { type ShopActivityPromotionType, shopActivityPromotionTypeLabel } from './promotionTypes';

/** What a form sends, as far as it matters here. */
interface Published {
  /** It replaces one that waits already: that can be sent again without harm. */
  isChange?: boolean;
  type: ShopActivityPromotionType;
  begin_time: string;
  end_time: string;
  /** Coupons have none. */
  promotion_name?: string;
}

/**
 * For `act`: publishes a promotion. Two presses mean the same promotion if they send the same, from whichever
 * form. So one whose answer was lost is looked for before it is sent again, and any other one is sent.
 */
export function publishOnce<Data extends StoredPromotion>(
  promotion: Published,
  send: () => Promise<ApiResult<Data>>,
  isShown: PublishHost['isShown'],
) {
  const press = {
    wanted: JSON.stringify(promotion),
    // Whoever has left the form reads which one was refused.
    about: (isLastPress: boolean) => (isLastPress && isShown() ? undefined : titleOf(promotion)),
  };
  if (promotion.isChange) return { ...press, send };
  const promotions = createNewcomers(unendedPromotions, ({ promotion_id }) => promotion_id);
  return {
    ...press,
    send: () => promotions.sendAfterLook<ApiResult<StoredPromotion | Data>>(send),
    async wasMade() {
      const found = await promotions.find((row) => isSame(row, promotion));
      return found && { data: { promotionId: found.data.promotion_id } };
    },
  };
}

/** Names it to a merchant: by its kind where it has no name. */
export function titleOf({
  promotion_name,
  type,
}: {
  promotion_name?: string;
  type?: unknown;
}): string {
  return `活动「${promotion_name?.trim() || shopActivityPromotionTypeLabel(type)}」`;
}

async function unendedPromotions(): Promise<ApiResult<ShopActivityItem[]>> {
  const lists = await Promise.all(
    ['7', '8'].map((status) => shopActivityList({ status, page: 1, page_size: 100 })),
  );
  const failures = lists.flatMap((list) => (list.success ? [] : [list]));
  // Without an answer of both, nobody knows what runs already, whatever the other one says.
  const failed = failures.find(({ kind }) => kind === 'noAnswer') ?? failures[0];
  if (failed) return failed;
  return { success: true, data: lists.flatMap(({ data = [] }) => data) };
}

function isSame(row: ShopActivityItem, { type, begin_time, end_time, promotion_name }: Published) {
  const isAt = (told = '', sent: string) =>
    normalizeDateTimeForPromoApi(told) === normalizeDateTimeForPromoApi(sent);
  return (
    row.promotion_type === type &&
    isAt(row.promotion_begin_time, begin_time) &&
    isAt(row.promotion_end_time, end_time) &&
    (promotion_name === undefined || row.promotion_name === promotion_name)
  );
}
