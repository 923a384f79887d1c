import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGetWithBigInt, apiPostWithBigInt } from '../../net/requests';
import { getCommercialId, getSchoolId } from '../../session/session';
import { leadingNumber } from '../../util/numbers';
import { isBlank, textOf } from '../../util/text';
import { type ActionResult, actionResult, readAnswer, readRecord } from '../outcome';
import { listOf, number, readBy, recordReader, scalar, text } from '../read';
import { strFromApi } from '../values';
import { isCode, normalizeSkuCodeFromApi, wireCode } from './goodsCode';

/** One dish that was found on a photo of a menu. */
export type MenuRecognitionItem = ReturnType<typeof readItem>;

const addresses = (name: string) => listOf((address) => strFromApi(address) ?? '', name);

const readItem = recordReader({
  id: readBy(normalizeSkuCodeFromApi, 'id'),
  gdName: text('gdName'),
  salePrice: scalar('salePrice'),
  tagCode: readBy(normalizeSkuCodeFromApi, 'tagCode'),
  tagName: text('tagName'),
  /** 0: the platform chose the category, 1: the menu names it, 2: there is none. */
  tagMatchStatus: number('tagMatchStatus'),
  thumbnail: text('thumbnail'),
  candidateThumbnails: addresses('candidateThumbnails'),
  /** 1 and 3: the picture fits, 2: there is none, 0: the merchant has to look. */
  imageMatchStatus: number('imageMatchStatus'),
  /** In percent. */
  confidence: number('confidence'),
  /** 1: it will be put on sale. */
  selected: number('selected'),
  /** 1: it is on the menu already. */
  publishStatus: number('publishStatus'),
});

const jobFields = {
  recognitionNo: text('recognitionNo'),
  imageUrls: addresses('imageUrls'),
  /** 2: done, 3: failed, anything else: still at work. */
  status: number('status'),
  totalNum: number('totalNum'),
  publishedNum: number('publishedNum'),
  createdAt: text('createdAt'),
};

/** The reading of one menu, from its photos to its dishes. */
export type MenuRecognitionDetail = ReturnType<typeof normalizeMenuRecognitionDetail>;

export const normalizeMenuRecognitionDetail = recordReader({
  ...jobFields,
  /** How many dishes have a picture that fits. */
  matchedNum: number('matchedNum'),
  errorMsg: text('errorMsg'),
  items: listOf(readItem, 'items'),
});

/** A menu that was read lately. */
export type MenuRecognitionJob = ReturnType<typeof readJob>;

const readJob = recordReader(jobFields);
const readRecent = recordReader({ total: number('total'), list: listOf(readJob, 'list') });

/** What became of the dishes that were to be put on sale. */
export type MenuRecognitionPublishResult = ReturnType<typeof readPublished>;

const readPublished = recordReader({
  successNum: number('successNum'),
  failNum: number('failNum'),
  failedItems: listOf(
    recordReader({ gdName: text('gdName'), reason: text('reason') }),
    'failedItems',
  ),
});

const MOST_PHOTOS = 3;

/** Begins to read a menu. `source` is 0 for photos that were just taken, 1 for those of the album. */
export function menuRecognitionStart({
  imageUrls,
  source,
}: {
  imageUrls: string[];
  source: 0 | 1;
}): Promise<ApiResult<MenuRecognitionDetail>> {
  return forShop(async (shopCode) => {
    const photos = imageUrls.map((url) => url.trim()).filter(Boolean);
    if (photos.length === 0) return failure('请至少选择一张菜单图');
    const body = { shopCode, imageUrls: photos.slice(0, MOST_PHOTOS), source };
    const answer = await apiPostWithBigInt('business_gc', PATHS.menuRecognitionStart, body);
    return readAnswer(answer, normalizeMenuRecognitionDetail);
  });
}

export function menuRecognitionDetail(
  recognitionNo: string,
): Promise<ApiResult<MenuRecognitionDetail>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, recognitionNo };
    const answer = await apiGetWithBigInt('business_gc', PATHS.menuRecognitionDetail, asked);
    return readRecord(answer, normalizeMenuRecognitionDetail);
  });
}

/** The newest first. */
export function menuRecognitionRecent(page: {
  pageNo: number;
  pageSize: number;
}): Promise<ApiResult<MenuRecognitionJob[]>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, pageNo: page.pageNo, pageSize: Math.min(100, page.pageSize) };
    const answer = await apiGetWithBigInt('business_gc', PATHS.menuRecognitionRecent, asked);
    return readAnswer(answer, (payload) => readRecent(payload).list ?? []);
  });
}

/** Changes only what is named. */
export function menuRecognitionItemModify({
  id,
  tagCode,
  ...change
}: {
  id: string;
  gdName?: string;
  salePrice?: string;
  tagCode?: string;
  thumbnail?: string;
  selected?: 0 | 1;
}): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const body = { shopCode, id: wireCode(id), ...change, tagCode: tagCode && wireCode(tagCode) };
    return actionResult(
      await apiPostWithBigInt('business_gc', PATHS.menuRecognitionItemModify, body),
    );
  });
}

/** Gives several dishes the same price, category or stock. */
export function menuRecognitionItemsBatchModify({
  recognitionNo,
  itemIds,
  salePrice,
  tagCode,
  stock,
}: {
  recognitionNo: string;
  itemIds: string[];
  salePrice?: string;
  tagCode?: string;
  stock?: number;
}): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    if (!recognitionNo.trim()) return failure('缺少识别单号');
    const isPriced = !isBlank(salePrice);
    const price = leadingNumber(salePrice);
    const isStocked = stock !== undefined && stock >= 0;
    if (!isPriced && !isCode(tagCode) && !isStocked) {
      return failure('请至少指定改价、分类或库存之一');
    }
    if (isPriced && !(price !== undefined && price >= 0)) {
      return failure('售价须为大于等于 0 的数字');
    }
    const body = {
      shopCode,
      recognitionNo: recognitionNo.trim(),
      itemIds: itemIds.length > 0 ? itemIds.map(wireCode) : undefined,
      salePrice: isPriced ? price : undefined,
      tagCode: isCode(tagCode) ? wireCode(tagCode) : undefined,
      stock: isStocked ? Math.floor(stock) : undefined,
    };
    return actionResult(
      await apiPostWithBigInt('business_gc', PATHS.menuRecognitionItemsBatchModify, body),
    );
  });
}

/** Puts the ticked dishes on sale, each with that stock. */
export function menuRecognitionPublish({
  itemIds = [],
  ...asked
}: {
  recognitionNo: string;
  /** Only these of the ticked ones. */
  itemIds?: string[];
  defaultStock: number;
  /** 1: on the shelf. */
  defaultDisplay: 0 | 1;
}): Promise<ApiResult<MenuRecognitionPublishResult>> {
  return forShop(async (shopCode) => {
    const schoolCode = textOf(await getSchoolId()).trim();
    const cityCode = textOf(await getCommercialId()).trim();
    const named = itemIds.length > 0 ? itemIds.map(wireCode) : undefined;
    const body = { shopCode, schoolCode, cityCode, ...asked, itemIds: named };
    const answer = await apiPostWithBigInt('business_gc', PATHS.menuRecognitionPublish, body);
    return readAnswer(answer, readPublished);
  });
}
