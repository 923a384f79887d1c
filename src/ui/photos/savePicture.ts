import { addToAlbum, addToCameraAlbum, removeDownload } from '../../platform/album';
import {
  androidApiLevel,
  askPermission,
  holdsPermission,
  SCOPED_STORAGE_API_LEVEL,
} from '../../platform/permissions';
import { quietly } from '../../util/quietly';
import { textOf } from '../../util/text';
import { showTip } from '../dialogs';
import { fetchPicture } from './fetchPicture';

/** Texts of the four tips; an empty one silences its tip. */
export interface SavePhotoMessages {
  emptyMessage?: string | null;
  permissionMessage?: string | null;
  /** Unlike the two above, silenced also when given without a value. */
  successMessage?: string | null;
  failMessage?: string | null;
}

interface SavePermission {
  ok: boolean;
  freshlyGranted: boolean;
}

/** Saves a picture of the web into the phone's album, tells the user, and answers whether it is there. */
export async function saveRemoteImageToPhotoAlbum(
  address: string | null | undefined,
  messages: SavePhotoMessages = {},
): Promise<boolean> {
  const url = textOf(address).trim();
  if (!url) {
    tell(messages.emptyMessage ?? '请等待图片生成后再保存');
    return false;
  }
  const permission = await ensureSavePhotoPermission();
  if (!permission.ok) {
    tell(messages.permissionMessage ?? '请在系统设置中允许保存到相册');
    return false;
  }
  try {
    await saveToAlbum(url, permission.freshlyGranted ? 4 : 2);
  } catch {
    tell('failMessage' in messages ? messages.failMessage : '保存失败，请检查相册权限或稍后重试');
    return false;
  }
  tell('successMessage' in messages ? messages.successMessage : '已保存到相册');
  return true;
}

function tell(message: string | null | undefined): void {
  if (message) showTip('提示', message);
}

/** Whether pictures can be saved without asking the user. */
export async function maySavePictures(): Promise<boolean> {
  return androidApiLevel() >= SCOPED_STORAGE_API_LEVEL || holdsPermission('writeStorage');
}

async function ensureSavePhotoPermission(): Promise<SavePermission> {
  try {
    if (await maySavePictures()) return { ok: true, freshlyGranted: false };
    const answer = await askPermission('writeStorage', {
      title: '存储权限',
      message: '保存图片到相册需要存储权限',
      buttonPositive: '允许',
      buttonNegative: '取消',
    });
    return { ok: answer === 'granted', freshlyGranted: answer === 'granted' };
  } catch {
    return { ok: false, freshlyGranted: false };
  }
}

async function saveToAlbum(url: string, attempts: number): Promise<void> {
  const { path, extension, mimeType } = await fetchPicture(url);
  try {
    await writeToAlbum(path, `qiv_merchant_${Date.now()}.${extension}`, mimeType, attempts);
  } finally {
    quietly(() => removeDownload(path));
  }
}

/** A media store that has just been opened to the app may need a moment, hence the retries. */
async function writeToAlbum(
  path: string,
  fileName: string,
  mimeType: string,
  attempts: number,
): Promise<void> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      await addToAlbum(path, fileName, mimeType);
      return;
    } catch (error) {
      if (attempt === 1 && (await isInCameraAlbum(path))) return;
      if (attempt === attempts) throw error;
      await pause(attempt === 1 ? 200 : 400);
    }
  }
}

function isInCameraAlbum(path: string): Promise<boolean> {
  return addToCameraAlbum(path).then(
    () => true,
    () => false,
  );
}

function pause(milliseconds: number): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, milliseconds);
  });
}
