import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGetWithBigInt, apiPostWithBigInt } from '../../net/requests';
import { getCommercialId, getSchoolId } from '../../session/session';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { asApiRecord, entriesOf } from '../values';
import { readSuperTag, type SuperGoodsTag } from './goods';

/** The business code of a shop that has none of its own. */
export const USUAL_BUSINESS_TYPE = '10005';

/** The shop's own categories in the order that customers see, hidden ones too. */
export function shopTagList(
  filter: { display?: string } = {},
): Promise<ApiResult<SuperGoodsTag[]>> {
  return forShop(async (shopCodes) => {
    const asked = { shopCodes, pageNo: 1, pageSize: 500, display: filter.display };
    const answer = await apiGetWithBigInt('business_gc', PATHS.shopTagList, asked);
    return readAnswer(answer, (payload) =>
      entriesOf(asApiRecord(payload).list ?? payload).map(readSuperTag),
    );
  });
}

export function shopTagAdd(category: {
  tagName: string;
  businessType?: string;
  cityCode?: string;
  schoolCode?: string;
}): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const answer = await apiPostWithBigInt('business_gc', PATHS.shopTagAdd, {
      shopCode,
      tagName: category.tagName,
      businessType: category.businessType?.trim() || USUAL_BUSINESS_TYPE,
      cityCode: category.cityCode || (await getCommercialId()) || '',
      schoolCode: category.schoolCode || (await getSchoolId()) || '',
      display: '1',
    });
    return actionResult(answer);
  });
}

/** Renames a category, shows ("1") or hides ("0") it, or moves it between two others. */
export function shopTagModify({
  tagCode,
  tagName,
  display,
  preTagCode,
  nextTagCode,
}: {
  tagCode: string;
  tagName?: string;
  display?: '0' | '1';
  /** The new neighbours; at the ends of the list there is only one. */
  preTagCode?: string;
  nextTagCode?: string;
}): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const change = { shopCode, tagCode, tagName, display, preTagCode, nextTagCode };
    return actionResult(await apiPostWithBigInt('business_gc', PATHS.shopTagModify, change));
  });
}

export function shopTagDelete(tagCode: string): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, tagCode };
    return actionResult(await apiPostWithBigInt('business_gc', PATHS.shopTagDelete, asked));
  });
}
