import {
  addToAlbum,
  addToCameraAlbum,
  downloadPicture,
  removeDownload,
} from '../../platform/album';
import {
  androidApiLevel,
  askPermission,
  holdsPermission,
  SCOPED_STORAGE_API_LEVEL,
} from '../../platform/permissions';
import { quietly } from '../../util/quietly';
import { textOf } from '../../util/text';
import { showTip } from '../dialogs';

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

const MIME_TYPES: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  heic: 'image/heic',
  bmp: 'image/bmp',
};

const SMALLEST_PICTURE_BYTES = 64;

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

async function ensureSavePhotoPermission(): Promise<SavePermission> {
  if (androidApiLevel() >= SCOPED_STORAGE_API_LEVEL) return { ok: true, freshlyGranted: false };
  try {
    if (await holdsPermission('writeStorage')) return { ok: true, freshlyGranted: false };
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
  const extension = inferImageExt(url);
  const picture = await downloadPicture(url, extension);
  try {
    if (picture.status < 200 || picture.status > 299) {
      throw new Error(`图片下载失败（${picture.status}）`);
    }
    if (!(picture.size >= SMALLEST_PICTURE_BYTES)) throw new Error('下载的图片无效');
    const fileName = `qiv_merchant_${Date.now()}.${extension}`;
    await writeToAlbum(picture.path, fileName, MIME_TYPES[extension] ?? 'image/jpeg', attempts);
  } finally {
    quietly(() => removeDownload(picture.path));
  }
}

function inferImageExt(url: string): string {
  const ending = url.slice(url.lastIndexOf('.') + 1).split(/[#?]/)[0] ?? '';
  const extension = ending.toLowerCase();
  return Object.hasOwn(MIME_TYPES, extension) ? extension : 'jpg';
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
