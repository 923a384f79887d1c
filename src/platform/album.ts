import { CameraRoll } from '@react-native-camera-roll/camera-roll';
import BlobUtil from 'react-native-blob-util';
import { photoSave } from './NativePhotoSave';
import { androidApiLevel, SCOPED_STORAGE_API_LEVEL } from './permissions';

interface DownloadedPicture {
  path: string;
  status: number;
  /** 0 when the file system reports none. */
  size: number;
}

/** Downloads into a temporary file, which the caller removes. */
export async function downloadPicture(url: string, extension: string): Promise<DownloadedPicture> {
  const answer = await BlobUtil.config({ fileCache: true, appendExt: extension }).fetch('GET', url);
  const path = answer.path();
  const size = await BlobUtil.fs.stat(path).then(
    (file) => file.size,
    () => 0,
  );
  return { path, status: answer.info().status, size };
}

/** Writes a local picture into the album by the best way that this phone offers. */
export async function addToAlbum(path: string, fileName: string, mimeType: string): Promise<void> {
  const ownModule = photoSave();
  if (ownModule?.saveImageFile) {
    await ownModule.saveImageFile(path, fileName, mimeType);
  } else if (androidApiLevel() >= SCOPED_STORAGE_API_LEVEL) {
    const entry = { name: fileName, parentFolder: '', mimeType };
    await BlobUtil.MediaCollection.copyToMediaStore(entry, 'Image', path);
  } else {
    const albumPath = `${BlobUtil.fs.dirs.LegacyPictureDir.replace(/\/$/, '')}/${fileName}`;
    await BlobUtil.fs.cp(path, albumPath);
    await BlobUtil.fs.scanFile([{ path: albumPath, mime: mimeType }]);
  }
}

/** Hands a local picture to the app that the merchant chooses, and rejects for a reason that one can read. */
export async function shareImageFile(path: string, mimeType: string, title: string): Promise<void> {
  const ownModule = photoSave();
  if (!ownModule?.shareImageFile) throw new Error('当前版本不支持图片分享，请更新应用');
  await ownModule.shareImageFile(path, mimeType, title);
}

/** The other way in, for phones whose media store refuses: the photo library's "Camera" album. */
export async function addToCameraAlbum(path: string): Promise<void> {
  await CameraRoll.saveAsset(`file://${path}`, { type: 'photo', album: 'Camera' });
}

export function removeDownload(path: string): Promise<void> {
  return BlobUtil.fs.unlink(path);
}
