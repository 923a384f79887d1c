import { type ApiResult, failure } from '../net/answer';
import { forShop } from '../net/currentShop';
import { PATHS } from '../net/paths';
import { apiGet, apiGetWithBigInt, apiPost, apiPostFormSignedPhp } from '../net/requests';
import { getSchoolId } from '../session/session';
import { type ActionResult, actionResult, type PageResult, readAnswer } from './outcome';
import { filledText, given, listOf, recordReader, text, trimmedText } from './read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord, onlyRecordOf } from './values';

/** A promotion of the shop, or the draft of one, as lists show it. */
export type ShopActivityItem = ReturnType<typeof normalizeShopActivityItemFromApi>;

const readActivity = recordReader({
  list_record_id: text('id', 'record_id'),
  promotion_id: filledText('promotion_id', 'id', 'record_id'),
  promotion_name: text('promotion_name', 'name'),
  promotion_type: text('promotion_type', 'activity_type'),
  promotion_begin_time: text('promotion_begin_time', 'begin_time', 'startTime'),
  promotion_end_time: text('promotion_end_time', 'end_time', 'endTime'),
  begin_time: text('begin_time'),
  end_time: text('end_time'),
  show_status: text('show_status'),
  status: text('status', 'promotion_status'),
  created_at: text('created_at', 'create_time', 'ctime', 'add_time', 'gmt_create'),
});

const STATUS_TEXTS: Readonly<Record<string, string>> = { 7: '未开始', 8: '已开始', 9: '已结束' };

export function normalizeShopActivityItemFromApi(source: unknown) {
  const row = readActivity(source);
  const { promotion_id = '', show_status, status } = row;
  return {
    ...row,
    list_record_id: row.list_record_id || promotion_id,
    promotion_id,
    id: promotion_id,
    name: row.promotion_name,
    startTime: row.promotion_begin_time,
    endTime: row.promotion_end_time,
    // Where one of the two is empty, the other one fills it in.
    show_status: show_status === '' ? (STATUS_TEXTS[status ?? ''] ?? '') : show_status,
    status: status === '' ? show_status : status,
  };
}

interface PageQuery {
  page: number;
  page_size: number;
}

/** Promotions in one state: "7" not started, "8" running, "9" ended. */
export function shopActivityList(
  query: PageQuery & { status: string },
): Promise<PageResult<ShopActivityItem>> {
  return forShop(async (shop_id) => {
    const { page, page_size, status } = query;
    const answer = await apiGet('promotion_base', PATHS.shopActivityListURL, {
      shop_id,
      page: String(page),
      status,
      page_size: String(page_size),
    });
    return readAnswer(answer, (payload) => {
      const { list, data } = asApiRecord(payload);
      const rows = [payload, list, data].find(Array.isArray);
      return entriesOf(rows).map(normalizeShopActivityItemFromApi);
    });
  });
}

/** The drafts of one kind; "1" stands for both kinds of time-limited promotions. */
export function shopPromotionDraftList(
  query: PageQuery & { promotion_type: string },
): Promise<PageResult<ShopActivityItem>> {
  return forShop(async (shop_id) => {
    const { page, page_size, promotion_type } = query;
    const answer = await apiGet('promotion_base', PATHS.urlActPList, {
      shop_id,
      page: String(page),
      page_size: String(page_size),
      promotion_type,
    });
    return readAnswer(answer, (payload) => {
      const rows = Array.isArray(payload) ? payload : asApiRecord(payload).list;
      return entriesOf(rows).map((row) => normalizeShopActivityItemFromApi(flatDraft(row)));
    });
  });
}

/** Some drafts have their fields one level down. */
function flatDraft(row: unknown): ApiRecord {
  const draft = asApiRecord(row);
  return { ...draft, ...asApiRecord(draft.promotion), ...asApiRecord(draft.data) };
}

/** A promotion with its figures, as far as this call knows it: the other detail call may know more. */
export function shopActivityInfoGet(promotion_id: string): Promise<ApiResult<ApiRecord>> {
  return promotionRecord(PATHS.urlActDetail, promotion_id);
}

/** As `shopActivityInfoGet`, for the kinds that are kept elsewhere. */
export function shopPromotionDetailGet(promotion_id: string): Promise<ApiResult<ApiRecord>> {
  return promotionRecord(PATHS.urlActOtherDetail, promotion_id);
}

async function promotionRecord(path: string, promotion_id: string): Promise<ApiResult<ApiRecord>> {
  const answer = await forShop((shop_id) =>
    apiGet('promotion_base', path, { shop_id, promotion_id }),
  );
  return readAnswer(answer, (payload) => {
    const record = onlyRecordOf(payload) ?? {};
    return isApiRecord(record.data) ? { ...record, ...record.data } : record;
  });
}

/** A promotion or a draft as it was saved. `type` is "1" to copy it and "0" to go on with it. */
export async function shopPromotionDraftDetailGet(query: {
  promotion_id: string;
  type: '0' | '1';
}): Promise<ApiResult<ApiRecord>> {
  const { promotion_id, type } = query;
  const answer = await forShop((shop_id) =>
    apiGetWithBigInt('promotion_base', PATHS.urlActPDetail, { shop_id, promotion_id, type }),
  );
  return readAnswer(answer, (payload) => onlyRecordOf(payload) ?? {});
}

/** Ends a promotion, of whichever kind. */
export async function abandonShopReduceActivity(promotion_id: string): Promise<ActionResult> {
  return actionResult(
    await forShop((shop_id) =>
      apiPost('promotion_base', PATHS.abandonShopActivityURL, { shop_id, promotion_id }),
    ),
  );
}

/** Whether the shop may begin a promotion of that type now. */
export async function existPromotionCanCreate(promotion_type: string): Promise<ApiResult<boolean>> {
  const answer = await forShop((shop_id) =>
    apiPost('promotion_base', PATHS.existPromotion, { promotion_type, shop_id }),
  );
  return readAnswer(answer, (payload) => [true, 1, '1'].some((yes) => yes === payload));
}

export interface PromotionConfigOption {
  title: string;
  value: string;
}

/** What the forms offer to choose from, and what they say about it. */
export type PromotionActConfig = ReturnType<typeof normalizePromotionActConfigFromApi>;

export const normalizePromotionActConfigFromApi = recordReader({
  promotion_description: text('promotion_description'),
  promotion_rule: text('promotion_rule'),
  terminal_list: options('terminal_list'),
  partner_list: options('partner_list'),
  coupon_partner_list: options('coupon_partner_list', 'for_user_list'),
  is_actived_list: options('is_actived_list'),
  valid_time: options('valid_time'),
  coupon_valid_time: options('coupon_valid_time'),
  valid_time_help: text('valid_time_help'),
});

function options(...names: string[]) {
  const read = listOf(readOption, ...names);
  return (config: ApiRecord) => read(config) ?? [];
}

function readOption(option: unknown): PromotionConfigOption {
  const row = asApiRecord(option);
  const value = text('value', 'key', 'id')(row) ?? '';
  return { title: text('title', 'name', 'label', 'text')(row) ?? value, value };
}

export async function shopPromotionActConfig(): Promise<ApiResult<PromotionActConfig>> {
  const answer = await forShop((shop_id) =>
    apiGet('promotion_base', PATHS.urlActConfig, { shop_id }),
  );
  return readAnswer(answer, normalizePromotionActConfigFromApi);
}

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
    const { business_code, begin_time, end_time, coupon_list } = body;
    const answer = await apiPost('promotion_base', PATHS.createShopCouponURL, {
      shop_id,
      business_code,
      school_id,
      begin_time,
      end_time,
      coupon_list,
    });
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
