import { showCustomConfirm } from '../../ui/dialogs';
import { saveRemoteImageToPhotoAlbum } from '../../ui/photos/savePicture';

/** Asks first: a long press may have been meant for scrolling. After that only a failure is worth a word. */
export function offerToSave(imageUrl: string): void {
  showCustomConfirm('图片', '', '取消', '保存到相册', () =>
    saveRemoteImageToPhotoAlbum(imageUrl, { successMessage: '' }),
  );
}
