import { resolveBusinessCode } from '../../api/accounts/accountRoles';
import type { ActionResult } from '../../api/outcome';
import { changeShopInfo } from '../../api/shop/shopProfile';
import { account, accountHas, changeAccount } from '../../shop/account';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { uploadPhoto } from '../../ui/photos/photo';

/** Names the save for `useActing`. */
export const SHOP_AVATAR = 'shop avatar';

/** Sets another picture for the shop. Campus shops keep theirs until the new one has been reviewed. */
export function saveShopAvatar(photo: string): Promise<boolean> {
  let picture = '';
  const isReviewed = () => resolveBusinessCode(account.store.getState().data) === '10001';
  return act({
    on: SHOP_AVATAR,
    about: '店铺头像',
    async send(): Promise<ActionResult> {
      const sent = await uploadPhoto(photo);
      if (!sent.success) return sent;
      picture = sent.data.url;
      return changeShopInfo({ pic: picture });
    },
    wanted: photo,
    wasDone: () =>
      accountHas(({ pic, avatar_cert }) => [pic, avatar_cert?.avatar_url].includes(picture)),
    refused: '保存失败',
    onDone() {
      if (!isReviewed()) {
        changeAccount({ pic: picture });
        return;
      }
      changeAccount({ avatar_cert: { avatar_url: picture, audit_status: '0' } });
      showTip(
        '新头像已提交，请联系校区运营审核',
        '在审核通过前会继续使用原头像\n若审核未通过，也会继续使用原头像',
      );
    },
    reload: account.load,
  });
}
