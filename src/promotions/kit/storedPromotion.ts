import { shopPromotionDraftDetailGet } from '../../api/promotions/shopPromotions';
import { type ApiResult, failure } from '../../net/answer';
import { isBlank } from '../../util/text';
import { wording } from '../../util/wording';
import type { ShopActivityDetail } from './mergeShopActivityDetailPayload';
import { savedBasics } from './promotionBasics';
import { flatSavedPromotion } from './savedDetail';

/** Opens a form on something saved: a promotion to change or to copy, or a draft to go on with. */
export interface PromotionEditHandOff {
  mode: 'edit' | 'copy' | 'draft';
  promotionId: string;
  /** What the page before knew of it: no purchase limits, nor for whom it counts. */
  shown?: ShopActivityDetail;
}

/** Names a promotion or a draft for `act`: a draft that is published keeps its id. */
export function storedPromotion(promotionId: string): string {
  return `promotion ${promotionId}`;
}

/** A promotion or draft as it is stored, to change it, to go on with it or to copy it. */
export async function readStored({
  mode,
  promotionId,
}: PromotionEditHandOff): Promise<ApiResult<ShopActivityDetail>> {
  const answer = await shopPromotionDraftDetailGet({
    promotion_id: promotionId,
    type: mode === 'copy' ? '1' : '0',
  });
  if (!answer.success) {
    return { ...answer, message: reasonOf(answer.message, mode === 'draft' ? '草稿' : '活动') };
  }
  const data = flatSavedPromotion(answer.data);
  // Even a draft has a time. An answer with neither would open a form with holes.
  const { name, period } = savedBasics(data);
  return isBlank(name + period.begin) ? failure(UNREADABLE) : { success: true, data };
}

/** What an old version of the app has saved cannot be read any more. */
function reasonOf(message: string, what: string): string {
  const isTooOld = /specification|Undefined array key/.test(message);
  if (!isTooOld) return message.trim() || UNREADABLE;
  return wording(
    '该草稿在服务端存的数据缺少商品规格等字段，无法拉取详情（多为旧版保存导致）。请在「我的活动」— 草稿列表中删除该条后重新创建；删除后用当前版本保存即可正常打开。',
    `该${what}已无法打开，请重新创建`,
  );
}

const UNREADABLE = '加载失败';
