import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost, apiPostFormSignedPhp } from '../../net/requests';
import { getSchoolId } from '../../session/session';
import { readAnswer } from '../outcome';
import { given, recordReader, trimmedText } from '../read';
import { asApiRecord } from '../values';

/** On which days of the week and when on them; the empty text for every day. */
export type PromotionTimeSetting =
  '' | { weeks: string; times: { begin_time: string; end_time: string }[] };

/** What three of the four kinds have in common. */
interface PromotionBody {
  promotion_name: string;
  begin_time: string;
  end_time: string;
  /** 1 every day, 2 on chosen weekdays. */
  open_type: 1 | 2;
  time_setting: PromotionTimeSetting;
}

/** What a promotion or draft was stored as; some answers leave out the id. */
export interface StoredPromotion {
  promotionId?: string;
}

export interface ShopReduceBody extends PromotionBody {
  /** So much off from so much on. */
  reduce_info: { meet_price: number; cut_price: number; modelCutId: number }[];
}

export async function createShopActivity(
  body: ShopReduceBody,
): Promise<ApiResult<StoredPromotion>> {
  const answer = await forShop((shop_id) =>
    apiPost('promotion_base', PATHS.createShopActivityURL, { ...body, shop_id, operator: shop_id }),
  );
  return readAnswer(answer, readStored);
}

export interface ShopCouponActivityBody {
  begin_time: string;
  end_time: string;
  business_code: string;
  coupon_list: {
    amount_condition: string;
    amount: string;
    coupon_num: number;
    /** Days, counted from when a customer takes it. */
    ttl: string;
    for_user: string;
    /** "1": it counts beside the shop's 满减. */
    reduce: '0' | '1';
  }[];
}

export function createShopCouponActivity(
  body: ShopCouponActivityBody,
): Promise<ApiResult<StoredPromotion>> {
  return forShop(async (shop_id) => {
    const school_id = await getSchoolId();
    if (!school_id) return failure('缺少校区信息');
    const fields = { shop_id, school_id, ...body };
    const answer = await apiPost('promotion_base', PATHS.createShopCouponURL, fields);
    return readAnswer(answer, readStored);
  });
}

export interface ShopGroupActivityBody extends PromotionBody {
  terminal: number;
  partner: number;
  /** Hours in which a group has to fill up. */
  valid_time: string;
  /** What a group of so many pays, in percent. */
  promotion_slot: { number: string; discount: string }[];
  /** The draft that is published, or the promotion that is replaced. */
  promotion_id?: string;
}

export function createShopGroupActivity(
  body: ShopGroupActivityBody,
): Promise<ApiResult<StoredPromotion>> {
  return storeGroupActivity(PATHS.urlGroupActCreate, body);
}

export function saveShopGroupActivityDraft(
  body: ShopGroupActivityBody,
): Promise<ApiResult<StoredPromotion>> {
  return storeGroupActivity(PATHS.urlActSave, body);
}

async function storeGroupActivity(
  path: string,
  { promotion_id, ...body }: ShopGroupActivityBody,
): Promise<ApiResult<StoredPromotion>> {
  const named = namedPromotion(promotion_id);
  const answer = await forShop((shop_id) =>
    apiPost('promotion_base', path, { shop_id, type: 12, ...body, ...named }),
  );
  return readAnswer(answer, (payload) => ({
    promotionId: named.promotion_id,
    ...readStored(payload),
  }));
}

export interface ShopTimePromotionBody extends PromotionBody {
  /** 1 at a special price, 2 at a discount in percent. */
  type: 1 | 2;
  is_actived: number;
  terminal: number;
  partner: number;
  /** 9999 means without a limit, here and in the goods. */
  num_per_order: number;
  order_num_per_day: number;
  order_num_total: number;
  goods_list: {
    goods_id: string;
    goods_name: string;
    stock: number | string;
    num_per_order: number;
    selling_price: number;
    discount: number;
  }[];
  promotion_id?: string;
}

/** Goods that the service refused come back by name, and then nothing was stored. */
export type TimePromotionActResult = ReturnType<typeof parseTimePromotionActResponse>;

export function parseTimePromotionActResponse(payload: unknown) {
  const { repeatGoodsList, soldOutGoodsList } = readRefusedGoods(payload);
  return {
    ...readStored(payload),
    repeatGoodsList: Array.isArray(repeatGoodsList) ? repeatGoodsList : undefined,
    soldOutGoodsList: Array.isArray(soldOutGoodsList) ? soldOutGoodsList : undefined,
  };
}

const readRefusedGoods = recordReader({
  repeatGoodsList: given('repeatGoodsList'),
  soldOutGoodsList: given('soldOutGoodsList'),
});

export async function createShopTimePromotion(
  body: ShopTimePromotionBody,
): Promise<ApiResult<TimePromotionActResult>> {
  const answer = await storeTimePromotion(PATHS.urlActCreate, body, '0');
  return readAnswer(answer, parseTimePromotionActResponse);
}

/** Replaces a promotion that has not started, or publishes a draft. */
export async function updateShopTimePromotion(
  body: ShopTimePromotionBody,
): Promise<ApiResult<TimePromotionActResult>> {
  const { promotion_id } = namedPromotion(body.promotion_id);
  if (!promotion_id) return failure('缺少活动 id');
  const answer = await storeTimePromotion(PATHS.urlActEdit, body, '0');
  return readAnswer(answer, (payload) => {
    const result = parseTimePromotionActResponse(payload);
    return { ...result, promotionId: result.promotionId ?? promotion_id };
  });
}

export async function saveShopTimePromotionDraft(
  body: ShopTimePromotionBody,
): Promise<ApiResult<StoredPromotion>> {
  return readAnswer(await storeTimePromotion(PATHS.urlActSave, body, 0), readStored);
}

function storeTimePromotion(
  path: string,
  { time_setting, goods_list, promotion_id, ...body }: ShopTimePromotionBody,
  is_auto_filter: '0' | 0,
): Promise<ApiResult> {
  return forShop((shop_id) =>
    apiPostFormSignedPhp('promotion_base', path, {
      shop_id,
      ...body,
      is_auto_filter,
      time_setting,
      goods_list,
      ...namedPromotion(promotion_id),
    }),
  );
}

/** A new promotion goes without the field. */
function namedPromotion(promotion_id = ''): { promotion_id?: string } {
  return promotion_id.trim() ? { promotion_id: promotion_id.trim() } : {};
}

const readPromotionId = trimmedText('promotionId', 'id');

/** The bare id, or a record that holds it. */
function readStored(payload: unknown): StoredPromotion {
  const isBare = typeof payload === 'string' || typeof payload === 'number';
  const promotionId = isBare ? String(payload).trim() : readPromotionId(asApiRecord(payload));
  return promotionId ? { promotionId } : {};
}
