import { createStore } from 'zustand/vanilla';
import { showTip } from '../../ui/dialogs';
import { saveRemoteImageToPhotoAlbum } from '../../ui/photos/savePicture';
import { shareRemoteImageAsFile } from '../../ui/photos/sharePicture';
import type { QrPicture } from './tableCodes';

export type QrPictures = ReturnType<typeof createQrPictures>;

interface QrPicturesState {
  isSaving: boolean;
  isSharing: boolean;
  /** Those that could not be shown. */
  failed: readonly string[];
}

/** Pictures of codes on their way to the album, or to somebody else. */
export function createQrPictures(pictures: readonly QrPicture[], shareTitle: string) {
  const store = createStore<QrPicturesState>(() => ({
    isSaving: false,
    isSharing: false,
    failed: [],
  }));
  const { getState, setState } = store;
  /** Who presses again gets those that are missing, not all of them twice. */
  const saved = new Set<string>();

  return {
    store,

    /** A picture could not be shown, or is tried again. */
    setFailed(url: string, hasFailed: boolean): void {
      const others = getState().failed.filter((other) => other !== url);
      setState({ failed: hasFailed ? [...others, url] : others });
    },

    async save(): Promise<void> {
      if (getState().isSaving) return;
      setState({ isSaving: true });
      if (pictures.length > 1) await saveAll();
      else await saveRemoteImageToPhotoAlbum(pictures[0]?.url, { failMessage: NOT_SAVED });
      setState({ isSaving: false });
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

  async function saveAll(): Promise<void> {
    if (pictures.every(({ url }) => saved.has(url))) saved.clear();
    const missing = pictures.filter(({ url }) => !saved.has(url));
    for (const { url } of missing) {
      if (await saveRemoteImageToPhotoAlbum(url, SILENT)) saved.add(url);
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
