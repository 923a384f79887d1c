import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { toNumber } from '../../util/numbers';
import { cutText, isBlank, textOf } from '../../util/text';
import { readAnswer } from '../outcome';
import { exact, type Field, firstOf, given, number, recordReader, textOrEmpty } from '../read';
import { apiCoalesce, asApiRecord, entriesOf, isApiRecord, strFromApi } from '../values';
import {
  normalizeOneClickPromotionPreviewPayload,
  type OneClickPromotionPreview,
} from './oneClickPreview';

/** 1 the shop itself, 2 its promotions, 3 its goods. */
export type OneClickTargetType = 1 | 2 | 3;

/** The longest text that fits on a poster. */
export const COPY_TEXT_LENGTH = 30;

const NO_SHOP = '缺少店铺信息，请重新登录或切换店铺';

/** Something that a poster can be made for. */
export type OneClickTargetRow = ReturnType<typeof readTarget>;

const price = textOrEmpty('price', 'selling_price', 'sale_price');

const readTarget = recordReader({
  id: textOrEmpty('id', 'promotion_id', 'gd_code'),
  title: textOrEmpty('title', 'name'),
  desc: textOrEmpty('desc', 'description', 'sub_title'),
  image: textOrEmpty('image', 'pic', 'thumb_url'),
  badge: textOrEmpty('badge', 'tag'),
  locked: flag('locked'),
  promotion_type: number('promotion_type'),
  price: (row) => (exact('price')(row) === undefined ? undefined : price(row)),
});

/** A way in which posters are drawn. */
export type OneClickTemplateRow = ReturnType<typeof readTemplate>;

const readTemplate = recordReader({
  id: (row) => Math.trunc(Number(strFromApi(given('id', 'template_id')(row)) ?? 0)),
  name: textOrEmpty('name', 'title'),
  code: textOrEmpty('code', 'template_code'),
  /** 0 when it suits every target. */
  target_type: (row) => number('target_type')(row) ?? 0,
  background_url: textOrEmpty('background_url'),
  default_badge: textOrEmpty('default_badge'),
  layout_config: firstOf((value) => (isApiRecord(value) ? value : undefined), 'layout_config'),
});

export type OneClickPromotionTargets = ReturnType<typeof normalizeOneClickPromotionTargetsPayload>;

export function normalizeOneClickPromotionTargetsPayload(payload: unknown) {
  const outer = asApiRecord(payload);
  const inner = apiCoalesce(outer.data, outer.result, outer.value);
  const record = !holdsLists(outer) && holdsLists(inner) ? asApiRecord(inner) : outer;
  const rows = entriesOf(record.list).map(readTarget);
  const templates = entriesOf(record.templates).filter(isApiRecord).map(readTemplate);
  const numbered = templates.filter(({ id }) => Number.isFinite(id));
  return {
    list: rows.filter(({ id }) => id),
    templates: numbered,
    locked: flag('locked')(record),
    template_count: numbered.length,
  };
}

function holdsLists(value: unknown): boolean {
  const { list, templates } = asApiRecord(value);
  return Array.isArray(list) || Array.isArray(templates);
}

function flag(name: string): Field<boolean> {
  return (row) => [true, 1, '1', 'true'].some((yes) => yes === row[name]);
}

const copyText = textOrEmpty(
  ...['copy_text', 'text', 'content', 'slogan', 'promotion_text', 'promo_text', 'desc'],
);

export function normalizeOneClickPromotionAiCopyPayload(payload: unknown): string {
  if (typeof payload === 'string') return payload.trim();
  const outer = asApiRecord(payload);
  const inner = asApiRecord(apiCoalesce(outer.data, outer.value, outer.info));
  return copyText({ ...outer, ...inner });
}

export function fetchOneClickPromotionTargets(
  target_type: OneClickTargetType,
): Promise<ApiResult<OneClickPromotionTargets>> {
  return forShop(async (shopId) => {
    const shop_id = toNumber(shopId);
    if (shop_id === undefined) return failure('店铺 ID 无效');
    const fields = { shop_id, target_type };
    const answer = await apiPost('user_merchant', PATHS.oneClickPromotionTargets, fields);
    return readAnswer(answer, normalizeOneClickPromotionTargetsPayload);
  }, NO_SHOP);
}

interface PosterWishes {
  targetType: OneClickTargetType;
  targetId: string;
  templateId: number;
  copyText?: string;
}

/** Has the poster drawn. */
export function fetchOneClickPromotionPreview({
  targetType,
  targetId,
  templateId,
  copyText,
}: PosterWishes): Promise<ApiResult<OneClickPromotionPreview>> {
  return forShop(async (shop_id) => {
    if (isBlank(targetId)) return failure('缺少推广对象 id');
    if (!Number.isFinite(templateId)) return failure('缺少海报模板 id');
    const copy_text = cutText(textOf(copyText).trim(), COPY_TEXT_LENGTH);
    const answer = await apiPost('user_merchant', PATHS.oneClickPromotionPreview, {
      shop_id,
      target_type: targetType,
      target_id: targetId.trim(),
      template_id: Math.trunc(templateId),
      ...(copy_text && { copy_text }),
    });
    return readAnswer(answer, normalizeOneClickPromotionPreviewPayload);
  }, NO_SHOP);
}

/** Has the words for a poster written. */
export function fetchOneClickPromotionAiCopy({
  targetType,
  targetId,
}: Pick<PosterWishes, 'targetType' | 'targetId'>): Promise<ApiResult<string>> {
  return forShop(async (shopId) => {
    if (isBlank(targetId)) return failure('缺少推广对象 id');
    const shop_id = toNumber(shopId);
    if (shop_id === undefined) return failure('店铺 ID 无效');
    const answer = await apiPost('user_merchant', PATHS.oneClickPromotionAiCopy, {
      shop_id,
      target_type: targetType,
      target_id: targetId.trim(),
    });
    if (!answer.success) return answer;
    const data = normalizeOneClickPromotionAiCopyPayload(answer.data);
    return data ? { success: true, data } : failure('AI 暂未返回可用的推广语，请稍后重试');
  }, NO_SHOP);
}
