import { type GoodsListItem, shopGoodListInfo, superGoodsList } from '../../api/goods/goods';
import { searchGoodsByKeywordForShop } from '../../api/goods/goodsCatalogue';
import { takeShopTicket } from '../../session/appEvents';
import { goodsMatchGdCode } from '../kit/goodsCodes';

interface GoodsHints {
  /** The account's `goodsManagerSource`. */
  shopSource: string;
  name?: string;
}

/**
 * Asks the goods services one after the other for a dish with its picture: some know one for a
 * dish that the menu lists without, or no longer lists.
 */
export async function timePromoFetchRemoteGoodsForGd(
  gdCode: string,
  { shopSource, name = '' }: GoodsHints,
): Promise<GoodsListItem | undefined> {
  const sources = new Set([shopSource, '0', '1', '2']);
  const searches: (() => Promise<readonly (GoodsListItem | undefined)[] | undefined>)[] = [
    ...[...sources].map((source) => async () => [
      (await shopGoodListInfo({ gdCode, source })).data,
    ]),
    ...(shopSource === '1'
      ? [async () => (await superGoodsList({ keyword: gdCode, pageSize: 100 })).data]
      : []),
    ...[name.trim().slice(0, LONGEST_NAME), gdCode].map(
      (text) => async () => (await searchGoodsByKeywordForShop(text, shopSource)).data,
    ),
  ];
  const isSameShop = takeShopTicket();
  for (const search of searches) {
    // One that fails is followed by the next, but never in the shop that was entered meanwhile.
    if (!isSameShop()) return undefined;
    const found = await search();
    const pictured = found?.find(
      (goods) => goods?.imageUrl && goodsMatchGdCode(goods.gdCode, gdCode),
    );
    if (pictured) return pictured;
  }
  return undefined;
}

const LONGEST_NAME = 48;
