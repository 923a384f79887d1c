import type { ApiResult } from '../../net/answer';
import { textOf } from '../../util/text';
import { getAccountInfo } from '../accounts/account';
import { readAnswer } from '../outcome';
import {
  type GoodsListItem,
  type GoodsTagGroup,
  goodsList,
  superGoodsList,
  superGoodsTagList,
} from './goods';

/**
 * A shop keeps its dishes in one of two catalogues. A campus shop's comes in one answer; that of a
 * market, whose `req_type` is "1", is asked for category by category.
 */
const MARKET = '1';

export function isMarketCatalogue(reqType: string): boolean {
  return reqType === MARKET;
}

/** Both catalogues may hold one entry for everything, which is no category of its own. */
export function isWholeCatalogue({ tagCode, tagName }: Partial<GoodsTagGroup>): boolean {
  return tagCode === '0' || tagName?.trim() === '全部';
}

/**
 * Whether a merchant can choose this category: not the entry for all dishes, and not one without a name.
 */
export function isNamedCategory(category: Partial<GoodsTagGroup>): boolean {
  return !isWholeCatalogue(category) && !!category.tagName?.trim();
}

/** The categories of the shop with their dishes, and in which catalogue they stand. */
export async function loadGoodsTagCategoriesForShop(): Promise<
  ApiResult<GoodsTagGroup[]> & { reqType: string }
> {
  const { data: reqType = '0', ...known } = await reqTypeOfShop();
  if (!known.success) return { ...known, reqType };
  const answer = await (isMarketCatalogue(reqType) ? marketCatalogue() : campusCatalogue());
  return { ...answer, reqType };
}

/** Where a campus shop has no dishes of its own, they stand in the market catalogue. */
async function campusCatalogue(): Promise<ApiResult<GoodsTagGroup[]>> {
  const answer = await goodsList();
  if (!answer.success || hasGoods(answer)) return answer;
  const market = await marketCatalogue();
  // A campus shop may be refused there; a lost answer says nothing.
  return hasGoods(market) || market.kind ? market : answer;
}

function hasGoods({ data = [] }: ApiResult<GoodsTagGroup[]>): boolean {
  return data.some(({ goodsList }) => goodsList.length > 0);
}

/** The dishes that a keyword finds; none when it is blank. */
export async function searchGoodsByKeywordForShop(
  text: string,
  reqType: string,
): Promise<ApiResult<GoodsListItem[]>> {
  const keyword = text.trim();
  return keyword ? findGoods(keyword, reqType) : { success: true, data: [] };
}

export async function findGoods(
  keyword: string,
  reqType: string,
): Promise<ApiResult<GoodsListItem[]>> {
  if (isMarketCatalogue(reqType)) return superGoodsList({ keyword, pageSize: MARKET_PAGE });
  const answer = await goodsList({ keyword });
  if (!answer.success) return answer;
  return { success: true, data: answer.data.flatMap((group) => group.goodsList) };
}

const MARKET_PAGE = 500;

async function marketCatalogue(): Promise<ApiResult<GoodsTagGroup[]>> {
  const tags = await superGoodsTagList();
  return tags.success ? marketGroups(tags.data) : tags;
}

export const WHOLE_CATALOGUE = { tagCode: '0', tagName: '全部' };

/**
 * The dishes of these categories of the market catalogue, with one entry for everything in front. A
 * category that the service refuses says so, and keeps nobody from the others.
 */
export async function marketGroups(
  tags: readonly Partial<GoodsTagGroup>[],
): Promise<ApiResult<GoodsTagGroup[]>> {
  const asked = tags.length > 0 ? tags : [WHOLE_CATALOGUE];
  const pages = await Promise.all(asked.map(({ tagCode = '0' }) => dishesOf(tagCode)));
  const failures = pages.filter((page) => !page.success);
  const failed = failures.find(({ kind }) => kind) ?? failures[0];
  if (failed && (failed.kind || failures.length === pages.length)) return failed;
  const groups = asked.map((tag, index) => ({
    ...tag,
    tagCode: tag.tagCode ?? '0',
    tagName: tag.tagName ?? '',
    goodsList: pages[index]?.data ?? [],
    failure: failures.find((page) => page === pages[index]),
  }));
  if (tags.length === 0) return { success: true, data: groups };
  const everything = { ...WHOLE_CATALOGUE, goodsList: groups[0]?.goodsList ?? [] };
  return { success: true, data: [everything, ...groups] };
}

/** Of so many pages one is easily lost: it is asked for once more. */
async function dishesOf(tagCode: string): Promise<ApiResult<GoodsListItem[]>> {
  const ask = () => superGoodsList({ tagCode, pageSize: MARKET_PAGE });
  const answer: ApiResult<GoodsListItem[]> = await ask();
  return answer.kind === 'noAnswer' ? ask() : answer;
}

async function reqTypeOfShop(): Promise<ApiResult<string>> {
  return readAnswer(
    await getAccountInfo(),
    (account) => textOf(account.req_type ?? account.shop_detail?.req_type) || '0',
  );
}
