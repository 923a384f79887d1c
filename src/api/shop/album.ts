/*
 * Reads a shop's album and saves it again, turning the service's numbered picture records into
 * plain lists of addresses and back. The place in a list carries the order, so the numbers are
 * dropped on reading and given anew on saving. Both calls get the shop's id from forShop.
 */
import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { wireCode } from '../goods/goodsCode';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, listOf, number, recordReader, textOrEmpty } from '../read';
import { type ApiRecord, entriesOf, isApiRecord, parseJsonIfString } from '../values';

/** Pictures of one kind, in which customers look around the shop. The service names the kinds. */
export interface ShopImageCategory {
  title: string;
  image_type: number;
  /** Addresses, in their order. */
  images: string[];
}

export async function getShopImages(): Promise<ApiResult<ShopImageCategory[]>> {
  const answer = await forShop((shopId) =>
    apiPost('user_merchant', PATHS.getShopImages, { shop_id: wireCode(shopId) }),
  );
  return readAnswer(answer, (payload) =>
    entriesOf(parseJsonIfString(payload)).filter(isApiRecord).map(readCategory),
  );
}

/** Saves the whole album, in place of the one that the service has. */
export async function submitShopImages(
  categories: readonly ShopImageCategory[],
): Promise<ActionResult> {
  // The first address gets sort 1, the second 2; moving an address within the list is thus enough
  // to move its picture.
  const shop_images = categories.map(({ title, image_type, images }) => ({
    title,
    image_type,
    images: images.map((image_url, index) => ({ image_url, sort: index + 1 })),
  }));
  return actionResult(
    await forShop((shopId) =>
      apiPost('user_merchant', PATHS.uploadShopImages, { shop_id: wireCode(shopId), shop_images }),
    ),
  );
}

const readImage = recordReader({ url: filledText('image_url', 'url'), sort: number('sort') });
const imagesOf = listOf(readImage, 'images');
const titleOf = textOrEmpty('title');
const typeOf = number('image_type');

function readCategory(row: ApiRecord): ShopImageCategory {
  // Pictures without an address are dropped first, so they do not count in the positions that
  // stand in for a missing sort. Given a with sort 2, b without an address and c without a sort, c
  // gets 2 as well, and the stable sort keeps it after a.
  const images = (imagesOf(row) ?? [])
    .flatMap(({ url, sort }) => (url ? { url, sort } : []))
    .map(({ url, sort }, index) => ({ url, sort: sort ?? index + 1 }))
    .sort((one, other) => one.sort - other.sort);
  return {
    title: titleOf(row),
    image_type: typeOf(row) ?? 0,
    images: images.map(({ url }) => url),
  };
}
