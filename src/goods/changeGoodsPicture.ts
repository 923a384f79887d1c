import type { GoodsListItem } from '../api/goods/goods';
import { changeGoodsStatus } from '../api/goods/goodsEdit';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { uploadPhoto } from '../ui/photos/photo';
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
        const sent = await uploadPhoto(uri);
        if (!sent.success) return sent;
        const { url: thumbnail } = sent.data;
        return inTurn([gdCode], () => changeGoodsStatus([{ skuCode, thumbnail }]));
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
