import { getShopImages, type ShopImageCategory, submitShopImages } from '../../api/shop/album';
import { type ApiResult, failure, wasSeen } from '../../net/answer';
import { createShopLoad } from '../../records/load';
import { act } from '../../ui/act';
import { uploadPhoto } from '../../ui/photos/photo';

/** The pictures of the shop by kind. Whatever changes is saved at once. */
export const album = createShopLoad(getShopImages);

/** Names the change for `useActing`. The album is saved as a whole, so there is but one at a time. */
export const ALBUM = 'album';

/** A picture that comes to those of a kind, or goes. */
interface Change {
  type: number;
  picture: string;
  isAdded: boolean;
}

export function addPicture(type: number, photo: string): Promise<boolean> {
  const change = { type, picture: '', isAdded: true };
  return save(`add ${photo} to ${type}`, change, async () => {
    const sent = await uploadPhoto(photo);
    if (!sent.success) return sent;
    change.picture = sent.data.url;
    return changeAlbum(change);
  });
}

export function removePicture(type: number, picture: string): Promise<boolean> {
  const change = { type, picture, isAdded: false };
  return save(`remove ${picture} of ${type}`, change, () => changeAlbum(change));
}

function save(
  wanted: string,
  change: Change,
  send: () => Promise<ApiResult<ShopImageCategory[]>>,
): Promise<boolean> {
  return act({
    on: ALBUM,
    about: '店铺照片',
    send,
    wanted,
    wasDone: async () => wasSeen(await getShopImages(), (known) => isDone(change, known)),
    refused: '保存失败',
    onDone: (changed) => changed && album.set(changed),
    reload: album.load,
  });
}

/** The service takes the album as a whole, so it is changed as it stands there now. */
async function changeAlbum({
  type,
  picture,
  isAdded,
}: Change): Promise<ApiResult<ShopImageCategory[]>> {
  const known = await getShopImages();
  if (!known.success) return known;
  if (!known.data.some(({ image_type }) => image_type === type)) {
    return failure('分类数据异常，请返回后重新进入店铺相册');
  }
  const data = known.data.map((category) => {
    if (category.image_type !== type) return category;
    const others = category.images.filter((other) => other !== picture);
    return { ...category, images: isAdded ? [...others, picture] : others };
  });
  const answer = await submitShopImages(data);
  return answer.success ? { success: true, data } : answer;
}

function isDone({ type, picture, isAdded }: Change, known: readonly ShopImageCategory[]): boolean {
  const isThere = known.some(
    ({ image_type, images }) => image_type === type && images.includes(picture),
  );
  return isThere === isAdded;
}
