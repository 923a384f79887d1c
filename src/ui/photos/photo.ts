import { createStore, type StoreApi } from 'zustand/vanilla';
import { uploadImage } from '../../api/documents/uploadImage';
import { type ApiResult, failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { createLatest } from '../../util/latest';
import { isRemoteHttpUrl } from '../../util/text';
import { showRefusal } from '../dialogs';

export interface PhotoState {
  /** What is to be seen: the photo on this phone, or the one that was saved. Empty without one. */
  photo: string;
  /** Its address at the picture service, once it was uploaded. */
  url: string;
  /** What is done with it now. */
  work?: 'upload' | 'reading';
  /** How the last of that ended. */
  outcome?: 'notUploaded' | 'notRead' | 'read';
}

export interface UploadedPhoto {
  url: string;
  /** The picture service's own id of it, if it has one. */
  fileId: string;
}

export interface Photo {
  store: StoreApi<PhotoState>;
  /** Takes another photo in place of the one before, and leaves it on the phone for now. */
  show: (photo: string) => void;
  /** The photo's address, for which it is uploaded once. Without one the merchant has heard why. */
  send: () => Promise<string | undefined>;
  /** Takes another photo and does all that is to be done with it. */
  add: (photo: string) => Promise<void>;
  /** The question "does what began now still count?": not for an older photo, nor for another shop. */
  watch: () => () => boolean;
}

export interface PhotoOptions {
  /** Where it stands already, when it was saved before. */
  url?: string;
  upload?: (photo: string) => Promise<ApiResult<UploadedPhoto>>;
  onSent?: (photo: UploadedPhoto) => void;
}

/** A photo that a form asks for, on its way to the picture service. Only the newest one counts. */
export function createPhoto({
  url: saved = '',
  upload = uploadPhoto,
  onSent,
}: PhotoOptions): Photo {
  const store = createStore<PhotoState>(() => ({ photo: saved, url: saved }));
  const { getState, setState } = store;
  const photos = createLatest();
  let sending: Promise<string | undefined> | undefined;

  return { store, show, send, add, watch };

  async function add(photo: string): Promise<void> {
    show(photo);
    await send();
  }

  function show(photo: string): void {
    photos.take();
    sending = undefined;
    setState({ photo, url: isRemoteHttpUrl(photo) ? photo : '' }, true);
  }

  async function send(): Promise<string | undefined> {
    sending ??= bring();
    return sending;
  }

  async function bring(): Promise<string | undefined> {
    const { photo, url } = getState();
    if (url || !photo) return url || undefined;
    const counts = watch();
    setState({ work: 'upload', outcome: undefined });
    const answer = await upload(photo);
    if (!counts()) return undefined;
    if (answer.success) {
      setState({ url: answer.data.url, work: undefined });
      onSent?.(answer.data);
      return answer.data.url;
    }
    sending = undefined;
    setState({ work: undefined, outcome: 'notUploaded' });
    showRefusal('图片上传失败，请检查网络后重试', answer.message);
    return undefined;
  }

  function watch(): () => boolean {
    const isNewest = photos.watch();
    const isSameShop = takeShopTicket();
    return () => isNewest() && isSameShop();
  }
}

async function uploadPhoto(photo: string): Promise<ApiResult<UploadedPhoto>> {
  const { url, fssId = '', message = '' } = await uploadImage(photo);
  return url ? { success: true, data: { url: url.trim(), fileId: fssId } } : failure(message);
}
