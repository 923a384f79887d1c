import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { int, number, readBy, recordReader, text } from '../read';
import {
  type ApiRecord,
  apiCoalesce,
  asApiRecord,
  entriesOf,
  isApiRecord,
  strFromApi,
} from '../values';

/** A promotion that the platform runs, and that a shop may join. */
export type PromotionItem = ReturnType<typeof normalizePromotionItemFromApi>;

export const normalizePromotionItemFromApi = recordReader({
  id: readBy((id) => strFromApi(id) || undefined, 'id', 'promotion_id'),
  promotion_name: text('promotion_name', 'name'),
  intro: text('intro'),
  revocation: text('revocation'),
  promotion_status: text('promotion_status'),
  begin_time: text('begin_time', 'startTime'),
  end_time: text('end_time'),
  created_at: text('created_at'),
  status_text: text('status_text'),
  coupon_use_end_time: text('coupon_use_end_time'),
  status: text('status'),
  type: int('type'),
  type_text: text('type_text'),
  can_cancel: ({ can_cancel }) => ['1', 'true'].includes(String(can_cancel)),
  /** 1: the shop may join. 2: it has joined. */
  shop_confirm_status: number('shop_confirm_status'),
  join_times: text('join_times'),
  join_order_times: text('join_order_times'),
  merchants_cost: text('merchants_cost'),
  share_rule: text('share_rule'),
  ratio_merchants: text('ratio_merchants'),
  coupon_package_total: text('coupon_package_total'),
});

/** "1": those that the shop may join. "2": those that it has joined. */
export type PlatformPromotionList = '1' | '2';

export async function promotionList(
  type: PlatformPromotionList,
): Promise<ApiResult<PromotionItem[]>> {
  const answer = await forShop((shop_id) =>
    apiPost('promotion_base', PATHS.promotionList, { shop_id, type }),
  );
  return readAnswer(answer, (payload) => {
    const { list, data } = asApiRecord(payload);
    const rows = [payload, list, data].find(Array.isArray);
    return entriesOf(rows).map(normalizePromotionItemFromApi);
  });
}

/** Names one promotion, with its own type. */
interface PromotionQuery {
  promotion_id: string;
  type: number;
}

export async function promotionDetail(query: PromotionQuery): Promise<ApiResult<PromotionDetail>> {
  return readAnswer(await ask(PATHS.promotionDetail, query), normalizePromotionDetailFromApi);
}

export async function joinPromotion(query: PromotionQuery): Promise<ActionResult> {
  return actionResult(await ask(PATHS.joinPromotion, query));
}

export async function shopCancelPromotion(query: PromotionQuery): Promise<ActionResult> {
  return actionResult(await ask(PATHS.shopCancel, query));
}

function ask(path: string, { promotion_id, type }: PromotionQuery): Promise<ApiResult> {
  return forShop((shop_id) => apiPost('promotion_base', path, { promotion_id, type, shop_id }));
}

export interface PromotionDetail {
  promotion_info?: PromotionItem;
  /** The dishes, as they came. */
  goods_list: unknown[];
}

/** Parts of it may lie one or two levels down; what lies deeper is more exact. */
export function normalizePromotionDetailFromApi(payload: unknown): PromotionDetail {
  const outer = asApiRecord(payload);
  const inner = asApiRecord(outer.data);
  const levels = [outer, inner, asApiRecord(inner.data)];
  const flat: ApiRecord = Object.assign({}, ...levels);

  const info = apiCoalesce(flat.promotion_info, flat.promotionInfo);
  const item = normalizePromotionItemFromApi(isApiRecord(info) ? info : flat);
  const isNamed = isApiRecord(info) || item.id || item.promotion_name?.trim();
  return { promotion_info: isNamed ? item : undefined, goods_list: goodsOf(flat, levels) };
}

/** An empty list may hide a full one at another level. */
function goodsOf(flat: ApiRecord, levels: readonly ApiRecord[]): unknown[] {
  const listIn = ({ goods_list, goodsList }: ApiRecord) =>
    entriesOf(apiCoalesce(goods_list, goodsList));
  const own = listIn(flat);
  if (own.length > 0) return own;
  return levels
    .map(listIn)
    .reduce((longest, list) => (list.length > longest.length ? list : longest));
}
