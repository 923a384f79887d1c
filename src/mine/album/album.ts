import { createStore } from 'zustand/vanilla';
import { uploadImage } from '../../api/documents/uploadImage';
import type { ActionResult } from '../../api/outcome';
import { getShopImages, type ShopImageCategory, submitShopImages } from '../../api/shop/album';
import { failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { act } from '../../ui/act';
import { createLoad } from '../../ui/load';

export type Album = ReturnType<typeof createAlbum>;

/** A picture that comes to those of a kind, or goes. */
interface Change {
  type: number;
  picture: string;
  isAdded: boolean;
}

/** The pictures of a shop by kind. Whatever changes is saved at once. */
export function createAlbum() {
  const categories = createLoad(getShopImages);
  const store = createStore(() => ({ isBusy: false }));

  return { categories, store, add, remove };

  async function add(type: number, photo: string): Promise<void> {
    const change = { type, picture: '', isAdded: true };
    await save(photo, change, async () => {
      const isSameShop = takeShopTicket();
      const { url, message } = await uploadImage(photo);
      if (!url) return failure(message || '图片上传失败');
      change.picture = url.trim();
      return isSameShop() ? changeAlbum(change) : failure('');
    });
  }

  async function remove(type: number, picture: string): Promise<void> {
    const change = { type, picture, isAdded: false };
    await save(picture, change, () => changeAlbum(change));
  }

  async function save(
    photo: string,
    change: Change,
    send: () => Promise<ActionResult>,
  ): Promise<void> {
    if (store.getState().isBusy) return;
    const isSameShop = takeShopTicket();
    store.setState({ isBusy: true });
    await act({
      on: `${photo} in the album`,
      send,
      async wasDone() {
        const { data } = await getShopImages();
        return data && isDone(change, data);
      },
      refused: '保存失败',
    });
    if (isSameShop()) await categories.load();
    store.setState({ isBusy: false });
  }
}

/** The service takes the album as a whole, so it is changed as it stands there now. */
async function changeAlbum({ type, picture, isAdded }: Change): Promise<ActionResult> {
  const isSameShop = takeShopTicket();
  const album = await getShopImages();
  if (!album.success) return album;
  if (!isSameShop()) return failure('');
  if (!album.data.some(({ image_type }) => image_type === type)) {
    return failure('分类数据异常，请返回后重新进入店铺相册');
  }
  return submitShopImages(
    album.data.map((category) => {
      if (category.image_type !== type) return category;
      const others = category.images.filter((other) => other !== picture);
      return { ...category, images: isAdded ? [...others, picture] : others };
    }),
  );
}

function isDone({ type, picture, isAdded }: Change, album: readonly ShopImageCategory[]): boolean {
  const isThere = album.some(
    ({ image_type, images }) => image_type === type && images.includes(picture),
  );
  return isThere === isAdded;
}
