import { createStore } from 'zustand/vanilla';
import { showTip } from '../../ui/dialogs';
import { maySavePictures, saveRemoteImageToPhotoAlbum } from '../../ui/photos/savePicture';
import { shareRemoteImageAsFile } from '../../ui/photos/sharePicture';
import type { QrPicture } from './tableCodes';

export type QrPictures = ReturnType<typeof createQrPictures>;

interface QrPicturesState {
  /** How many of how many are in the album by now, while they are being saved. */
  saving?: { done: number; all: number };
  isSharing: boolean;
  /** Those that could not be shown. */
  failed: readonly string[];
}

/** What is being saved just now, by its pictures. */
const atWork = new Map<string, QrPictures>();

/** Who closes codes while they are being saved, and opens them again, finds the same work. */
export function openQrPictures(pictures: readonly QrPicture[], shareTitle: string): QrPictures {
  return atWork.get(keyOf(pictures)) ?? createQrPictures(pictures, shareTitle);
}

const keyOf = (pictures: readonly QrPicture[]) => pictures.map(({ url }) => url).join('\n');

/** Pictures of codes on their way to the album, or to somebody else. */
export function createQrPictures(pictures: readonly QrPicture[], shareTitle: string) {
  const store = createStore<QrPicturesState>(() => ({ isSharing: false, failed: [] }));
  const { getState, setState } = store;
  /** Who presses again gets those that are missing, not all of them twice. */
  const saved = new Set<string>();

  const work = {
    store,

    /** A picture could not be shown, or is tried again. */
    setFailed(url: string, hasFailed: boolean): void {
      const others = getState().failed.filter((other) => other !== url);
      setState({ failed: hasFailed ? [...others, url] : others });
    },

    async save(): Promise<void> {
      if (getState().saving) return;
      setState({ saving: { done: 0, all: pictures.length } });
      atWork.set(keyOf(pictures), work);
      if (pictures.length > 1) await saveAll();
      else await saveRemoteImageToPhotoAlbum(pictures[0]?.url, { failMessage: NOT_SAVED });
      atWork.delete(keyOf(pictures));
      setState({ saving: undefined });
    },

    async share(position: number): Promise<void> {
      const picture = pictures[position];
      if (!picture || getState().isSharing) return;
      if (getState().failed.includes(picture.url)) {
        showTip('提示', '当前图片加载失败，无法分享');
        return;
      }
      setState({ isSharing: true });
      try {
        await shareRemoteImageAsFile(picture.url, picture.label || shareTitle);
      } catch (fault) {
        showTip('提示', (fault instanceof Error && fault.message) || '分享失败，请稍后重试');
      }
      setState({ isSharing: false });
    },
  };
  return work;

  async function saveAll(): Promise<void> {
    if (pictures.every(({ url }) => saved.has(url))) saved.clear();
    const missing = pictures.filter(({ url }) => !saved.has(url));
    for (const { url } of missing) {
      setState({ saving: { done: saved.size, all: pictures.length } });
      if (await saveRemoteImageToPhotoAlbum(url, SILENT)) saved.add(url);
      // Who has just refused the album is not asked again for each of the others.
      else if (!(await maySavePictures().catch(() => false))) break;
    }
    const left = missing.filter(({ url }) => !saved.has(url)).length;
    const count = missing.length - left;
    if (count === 0) showTip('提示', NOT_SAVED);
    else if (left === 0) showTip('成功', `已保存 ${count} 张桌号二维码到相册`);
    else showTip('提示', `已保存 ${count} 张桌号二维码到相册，还有 ${left} 张未保存，请再试一次`);
  }
}

const NOT_SAVED = '保存失败，请检查相册权限后重试';
const SILENT = { successMessage: '', failMessage: '', permissionMessage: '' };
