/*
 * Asks for pictures that suit a dish's name and brings answers of differing shapes into one form.
 * A blank name ends in a failure before any request is sent. Otherwise the list, bare or inside a
 * record, goes entry by entry through the item reader, and entries without an address are dropped.
 */
import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPostWithBigInt } from '../../net/requests';
import { readAnswer } from '../outcome';
import { given, readBy, recordReader, trimmedText } from '../read';
import { asApiRecord, entriesOf, numFromApi } from '../values';

/** A picture of the platform's library that suits a dish. */
export interface ShopPictureItem {
  url: string;
  /** What it shows; may be empty. */
  label: string;
}

export interface ShopPictureRecommendation {
  /** The name that they were found for. */
  gdName: string;
  /** How many there are; the answer holds the first of them. */
  matchCount: number;
  images: ShopPictureItem[];
}

export async function fetchShopPictureRecommend(asked: {
  gdName: string;
  limit?: number;
}): Promise<ApiResult<ShopPictureRecommendation>> {
  const gdName = asked.gdName.trim();
  if (!gdName) return failure('请先输入商品名称');
  return forShop(async (shopCode) => {
    const body = { gdName, shopCode, limit: asked.limit ?? 4 };
    const answer = await apiPostWithBigInt('business_gc', PATHS.shopPictureRecommend, body);
    return readAnswer(answer, (payload) => {
      const images = entriesOf(Array.isArray(payload) ? payload : listIn(asApiRecord(payload)))
        .map(normalizeShopPictureRecommendItem)
        .filter((item) => item !== undefined);
      const { gdName: found, matchCount } = readTotals(payload);
      // `||` also replaces an empty name and a total of 0: with 0 beside two usable pictures,
      // matchCount becomes 2.
      return { gdName: found || gdName, matchCount: matchCount || images.length, images };
    });
  });
}

const listIn = given('images', 'list', 'pictures');

const readTotals = recordReader({
  gdName: trimmedText('gdName'),
  matchCount: readBy((value) => numFromApi(value), 'matchCount'),
});

/** Nothing when it has no address. */
export function normalizeShopPictureRecommendItem(value: unknown): ShopPictureItem | undefined {
  // A bare string is an address without a label: ' /a.png ' gives url '/a.png' and label ''.
  const { url = '', label = '' } =
    typeof value === 'string' ? { url: value.trim() } : readPicture(value);
  return url ? { url, label } : undefined;
}

/**
 * The order of the names matters: the first that is present decides, so url '' beside src '/c.png'
 * gives no picture.
 */
const readPicture = recordReader({
  url: trimmedText('url', 'imageUrl', 'pictureUrl', 'thumbnail', 'src'),
  label: trimmedText('name', 'gdName', 'title', 'label', 'desc'),
});
