import {
  type ApiResult,
  judgeBodyWithBigInt,
  parseJsonTextWithBigInt,
  payloadOf,
} from '../../net/answer';
import { PATHS } from '../../net/paths';
import { jsonPost, send } from '../../net/sender';
import { type ApiRecord, asApiRecord } from '../values';

/** What customers find in a shop. `display` and `saleStatus` "2" ask for every state. */
export function shopDetailGoodsInShopSearch(filter: {
  schoolId: string;
  shopCode: string;
  display?: string;
  saleStatus?: string;
  keyword?: string;
}): Promise<ApiResult> {
  const { schoolId, shopCode, display = '2', saleStatus = '2', keyword = '' } = filter;
  const asked = { schoolId, shopCode, display, saleStatus, keyword };
  return send(() => jsonPost('search_center', PATHS.shopDetailGoodsSearch, asked), { judge });
}

/** This service may leave out whether it worked: then the rows say so. */
function judge(body: string): ApiResult {
  const judged = judgeBodyWithBigInt(body);
  if (judged.success) return { success: true, data: asApiRecord(judged.data) };
  const found = foundIn(body);
  return found ? { success: true, data: found } : judged;
}

function foundIn(body: string): ApiRecord | undefined {
  try {
    const found = asApiRecord(payloadOf(Object(parseJsonTextWithBigInt(body))));
    return found.goodsResponses instanceof Object ? found : undefined;
  } catch {
    return undefined;
  }
}
