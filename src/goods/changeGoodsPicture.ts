import { uploadImage } from '../api/documents/uploadImage';
import type { GoodsListItem } from '../api/goods/goods';
import { changeGoodsStatus } from '../api/goods/goodsEdit';
import { failure } from '../net/answer';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { pickNewPhoto } from '../ui/photos/photoPickers';
import { inTurn } from './inTurn';

/** Lets the merchant take or choose another picture for a specification, and saves it. */
export function changeGoodsPicture(
  { gdCode, gdName = '' }: GoodsListItem,
  skuCode: string | undefined,
  reload: () => unknown,
): void {
  if (!skuCode) {
    showTip('', '商品数据异常');
    return;
  }
  pickNewPhoto((uri) =>
    act({
      on: pictureOf(skuCode),
      async send() {
        const { url, message } = await uploadImage(uri);
        if (!url) return failure(message || '上传失败');
        return inTurn([gdCode], () => changeGoodsStatus([{ skuCode, thumbnail: url }]));
      },
      refused: '操作失败',
      verb: '更换',
      about: `商品「${gdName}」图片`,
      reload,
    }),
  );
}

/** Names the change for `useActing`. */
export function pictureOf(skuCode?: string): string {
  return `picture of ${skuCode}`;
}
