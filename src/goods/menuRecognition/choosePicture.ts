import type { MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { showImageSourceOptions } from '../../ui/actionSheet';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import type { MenuReader } from './menuReader';
import { alternativesOf } from './recognisedDish';

/** Another picture for a dish: one that was found for it, where there are any, or one's own. */
export function choosePicture(
  reader: MenuReader,
  dish: MenuRecognitionItem,
  showAlternatives: () => void,
): void {
  const { id } = dish;
  if (!id) return;
  const upload = () => pickPhotoFromAlbumOrCamera((photo) => void reader.uploadPicture(id, photo));
  if (alternativesOf(dish).length === 0) {
    upload();
    return;
  }
  showImageSourceOptions('更换图片', [
    { label: '从备选图选择', onPress: showAlternatives },
    { label: '拍照或相册上传', onPress: upload },
  ]);
}
