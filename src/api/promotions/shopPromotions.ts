import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiGetWithBigInt, apiPost } from '../../net/requests';
import { type ActionResult, actionResult, type PageResult, readAnswer } from '../outcome';
import { filledText, recordReader, text } from '../read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord, onlyRecordOf } from '../values';

/** A promotion of the shop, or the draft of one, as lists show it. */
export type ShopActivityItem = ReturnType<typeof normalizeShopActivityItemFromApi>;

const readActivity = recordReader({
  list_record_id: text('id', 'record_id'),
  promotion_id: filledText('promotion_id', 'id', 'record_id'),
  promotion_name: text('promotion_name', 'name'),
  promotion_type: text('promotion_type', 'activity_type'),
  promotion_begin_time: filledText('promotion_begin_time', 'begin_time', 'startTime'),
  promotion_end_time: filledText('promotion_end_time', 'end_time', 'endTime'),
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

/** Where a promotion stands, in words, where one knows. Some rows tell it as a code only. */
export function activityStatusText({
  show_status,
  status = '',
}: Pick<ShopActivityItem, 'show_status' | 'status'>): string {
  return show_status || (STATUS_TEXTS[status] ?? '');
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
