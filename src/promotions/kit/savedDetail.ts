import type { ShopActivityItem } from '../../api/promotions/shopPromotions';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { isBlank } from '../../util/text';
import { detailFirstString, detailScalarString } from './detailText';
import {
  mergeShopActivityDetailPayload,
  type ShopActivityDetail,
} from './mergeShopActivityDetailPayload';
import { WEEKDAY_CHIPS, weekdaysOf } from './promotionCycle';
import { MAX_GROUP_TIERS } from './promotionLimits';
import { savedNumber } from './typedNumber';

/** A promotion or draft as it was saved, with all its fields side by side. */
export function flatSavedPromotion(saved: ApiRecord): ShopActivityDetail {
  return mergeShopActivityDetailPayload(unwrapPromotionDraftDetailRoot(saved));
}

/** What stands one level down is newer, and the goods may stand two or three down. */
export function unwrapPromotionDraftDetailRoot(saved: ApiRecord): ApiRecord {
  const root = { ...saved, ...asApiRecord(saved.info) };
  const data = asApiRecord(root.data);
  const withGoods = [root, data, asApiRecord(data.data)].find(
    ({ goods_list, goodsList }) => entriesOf(goods_list ?? goodsList).length > 0,
  );
  return { ...root, ...withGoods };
}

/** What a row of the list, or as much of one as is known, adds to a detail that lacks it. */
export function augmentShopActivityDetailWithListItem(
  detail: ApiRecord,
  row: Partial<ShopActivityItem>,
): ShopActivityDetail {
  const { promotion_id, promotion_name, promotion_begin_time, promotion_end_time } = row;
  const known = {
    promotion_id,
    id: promotion_id,
    promotion_name,
    name: promotion_name,
    promotion_type: row.promotion_type,
    promotion_begin_time,
    begin_time: row.begin_time ?? promotion_begin_time,
    promotion_end_time,
    end_time: row.end_time ?? promotion_end_time,
    show_status: row.show_status,
    status: row.status,
    created_at: row.created_at,
  };
  const missing = Object.entries(known).filter(
    ([name, value]) => !isBlank(value) && isBlank(detailScalarString(detail[name])),
  );
  return {
    ...detail,
    ...Object.fromEntries(missing.map(([name, value]) => [name, value?.trim()])),
  };
}

/** The service tells it as a code or in words, on top or one level down. */
export function isShopActivityDetailEnded(detail: ApiRecord): boolean {
  return [detail, asApiRecord(detail.info)].some(
    ({ show_status, showStatus, status, promotion_status, promotionStatus }) =>
      [show_status ?? showStatus, status ?? promotion_status ?? promotionStatus].some((said) =>
        ['9', '已结束'].includes(detailScalarString(said).trim()),
      ),
  );
}

/** What a group of so many pays, in percent, both as typed. */
export interface GroupTier {
  number: string;
  discount: string;
}

export const BLANK_TIER: GroupTier = { number: '', discount: '' };
const FIRST_TIER: GroupTier = { number: '2', discount: '80' };

/** Never empty: where none is saved, a group-buy begins with a tier. */
export function parseGroupSlotsFromDetail(detail: ApiRecord): GroupTier[] {
  const tiers = entriesOf(detail.promotion_slot ?? detail.promotionSlot)
    .slice(0, MAX_GROUP_TIERS)
    .filter(isApiRecord)
    .map((tier) => ({
      number: detailFirstString(tier, ['number', 'group_num', 'perGroupNumber']),
      discount: savedNumber(tier.discount),
    }));
  return tiers.length > 0 ? tiers : [FIRST_TIER];
}

/** "0,3,1" gives Monday, Wednesday and Sunday. */
export function weekdayChipLabelsFromWeeksCsv(weeks: unknown): string[] {
  const days = weekdaysOf(weeks);
  return WEEKDAY_CHIPS.filter(({ api }) => days.includes(api)).map(({ label }) => label);
}
