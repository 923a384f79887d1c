import { createStore, type StoreApi } from 'zustand/vanilla';
import { uploadImage } from '../../api/documents/uploadImage';
import { type ApiResult, failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { createLatest } from '../../util/latest';
import { showRefusal } from '../dialogs';

export interface PhotoState {
  /** What is to be seen: the photo on this phone, or the one that was saved. Empty without one. */
  photo: string;
  /** Its address at the picture service, once it was uploaded, and the service's own id of it. */
  url: string;
  fileId: string;
  /** What is done with it now. */
  work?: 'upload' | 'reading';
  /** How the last of that ended. */
  outcome?: 'notUploaded' | 'notRead' | 'read';
}

/** It is shown from where it was sent at an earlier time: nobody has taken another one here. */
export function isFromBefore({ photo, url }: PhotoState): boolean {
  return photo !== '' && photo === url;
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
  /** The same with one that stands at this address already. */
  know: (url: string, fileId?: string) => void;
  /**
   * Where the photo that is to be seen stands, for whoever sends the form: what is not there yet, or failed
   * to get there, goes first. So nothing is ever sent but what the merchant sees.
   */
  upload: () => Promise<ApiResult<UploadedPhoto>>;
  /** The same at once: without an address the merchant has heard why. */
  send: () => Promise<string | undefined>;
  /** Takes another photo and does all that is to be done with it. */
  add: (photo: string) => Promise<void>;
  /** The merchant has left the form: what becomes of the photo is not told there any more. */
  leave: () => void;
  /** The question "does what began now still count?": not for an older photo, nor for another shop. */
  watch: () => () => boolean;
}

export interface PhotoOptions {
  /** Where it stands already, when it was saved before. */
  url?: string;
  upload?: (photo: string) => Promise<ApiResult<UploadedPhoto>>;
}

/**
 * A photo that a form asks for: the one place that knows what is seen of it and where it stands. Only the
 * newest one counts.
 */
export function createPhoto({
  url: saved = '',
  upload: bring = uploadPhoto,
}: PhotoOptions = {}): Photo {
  const store = createStore<PhotoState>(() => ({ photo: saved, url: saved, fileId: '' }));
  const { getState, setState } = store;
  const photos = createLatest();
  const visits = createLatest();
  let uploading: Promise<ApiResult<UploadedPhoto>> | undefined;
  /** A form waits for the photo to be sent with it, and says itself why it was not. */
  let isFormWaiting = false;

  return { store, show, know, upload, send, add, leave: visits.drop, watch };

  function show(photo: string): void {
    put({ photo, url: '', fileId: '' });
  }

  function know(url: string, fileId = ''): void {
    put({ photo: url, url, fileId });
  }

  function put(photo: PhotoState): void {
    photos.take();
    uploading = undefined;
    setState(photo, true);
  }

  async function add(photo: string): Promise<void> {
    show(photo);
    await send();
  }

  async function send(): Promise<string | undefined> {
    const counts = watch();
    isFormWaiting = false;
    const answer = await uploadOnce();
    if (!counts()) return undefined;
    if (!answer.success && !isFormWaiting)
      showRefusal('图片上传失败，请检查网络后重试', answer.message);
    return answer.data?.url;
  }

  function upload(): Promise<ApiResult<UploadedPhoto>> {
    isFormWaiting = true;
    return uploadOnce();
  }

  function uploadOnce(): Promise<ApiResult<UploadedPhoto>> {
    uploading ??= bringPhoto();
    return uploading;
  }

  async function bringPhoto(): Promise<ApiResult<UploadedPhoto>> {
    const { photo, url, fileId } = getState();
    if (url || !photo) return { success: true, data: { url, fileId } };
    const isNewest = photos.watch();
    setState({ work: 'upload', outcome: undefined });
    const answer = await bring(photo);
    if (isNewest()) keep(answer);
    // Who asked for this very photo gets its address, also when another one is shown by now.
    return answer;
  }

  function keep(answer: ApiResult<UploadedPhoto>): void {
    if (answer.success) {
      setState({ ...answer.data, work: undefined });
    } else {
      uploading = undefined;
      setState({ work: undefined, outcome: 'notUploaded' });
    }
  }

  function watch(): () => boolean {
    const isNewest = photos.watch();
    const isHere = visits.watch();
    const isSameShop = takeShopTicket();
    return () => isNewest() && isHere() && isSameShop();
  }
}

/** Puts a photo of this phone onto the picture service, for whoever sends its address on. */
export async function uploadPhoto(photo: string): Promise<ApiResult<UploadedPhoto>> {
  const { url, fssId = '', message = '' } = await uploadImage(photo);
  return url ? { success: true, data: { url: url.trim(), fileId: fssId } } : failure(message);
}
