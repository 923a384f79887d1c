import { type ShopActivityItem, shopActivityList } from '../../api/promotions/shopPromotions';
import type { StoredPromotion } from '../../api/promotions/storePromotion';
import type { ApiResult } from '../../net/answer';
import { createLoad } from '../../records/load';
import { createNewcomers } from '../../records/newcomers';
import { listenToNewOwner } from '../../session/appEvents';
import { showConfirm } from '../../ui/dialogs';
import { normalizeDateTimeForPromoApi } from './activityTimes';
import type { PublishHost } from './promotionFormHost';
import { type ShopActivityPromotionType, shopActivityPromotionTypeLabel } from './promotionTypes';

interface Published {
  /** It replaces one that waits already: that can be sent again without harm. */
  isChange?: boolean;
  /** It was saved before: whatever is changed of it, it stays the same one. */
  isStored?: boolean;
  type: ShopActivityPromotionType;
  begin_time: string;
  end_time: string;
  /** Coupons have none. */
  promotion_name?: string;
}

/** What waits and runs already, read while a form is filled in: then its button need not wait for that. */
export const unended = createLoad(unendedPromotions);

/** The ids of what this phone has published: a list that was read a moment earlier lacks them. */
const published = new Set<string | undefined>();
listenToNewOwner(() => published.clear());

/** Asks first. Meanwhile it is read what other phones have published since the form was opened. */
export function askToPublish(title: string, question: string, publish: () => unknown): void {
  void unended.load();
  showConfirm(title, question, publish);
}

/**
 * For `act`: publishes a promotion. One whose answer was lost is found among those that wait and run,
 * in place of being made twice. Whoever has left the form reads which one was refused.
 */
export function publishOnce<Data extends StoredPromotion>(
  promotion: Published,
  send: () => Promise<ApiResult<Data>>,
  isShown: PublishHost['isShown'],
) {
  const about = (isLastPress: boolean) =>
    isLastPress && isShown() ? undefined : titleOf(promotion);
  if (promotion.isChange) return { send, about };
  const promotions = createNewcomers(
    unendedPromotions,
    ({ promotion_id }) => promotion_id,
    () => unended.store.getState().data,
  );
  return {
    about,
    // Each form has an `isShown` of its own.
    made: promotion.isStored ? undefined : { by: isShown, what: JSON.stringify(promotion) },
    async send() {
      const answer = await promotions.sendAfterLook<ApiResult<StoredPromotion | Data>>(send);
      published.add(answer.data?.promotionId);
      return answer;
    },
    async wasMade() {
      const found = await promotions.find(
        (row) => isSame(row, promotion) && !published.has(row.promotion_id),
      );
      if (!found) return found;
      const promotionId = found.data.promotion_id;
      published.add(promotionId);
      return { data: { promotionId } };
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
