import {
  type PickerOptions,
  type PickerResult,
  pickFromCamera,
  pickFromLibrary,
} from '../../platform/imagePicker';
import { quietly } from '../../util/quietly';
import {
  type ActionSheetOption,
  scheduleAfterActionSheetClose,
  showImageSourceOptions,
} from '../actionSheet';
import { showTip } from '../dialogs';
import { ensureCameraPermission } from '../permissions/permissionUsage';
import type { PermissionPurpose } from '../permissions/permissionUsageTexts';

type PhotoSource = 'camera' | 'album';

const SINGLE_PHOTO: PickerOptions = { mediaType: 'photo', quality: 0.85, includeBase64: false };
const SMALL_PHOTO: PickerOptions = { ...SINGLE_PHOTO, quality: 0.5 };
const FACADE_PHOTO: PickerOptions = { ...SINGLE_PHOTO, quality: 0.8 };

/** As large as small print needs it, and small enough for a weak line. */
export const READABLE_PHOTO: PickerOptions = {
  mediaType: 'photo',
  maxWidth: 2500,
  maxHeight: 2500,
  quality: 0.85,
};

const FACADE_PHOTOS_AT_ONCE = 5;
const MENU_PHOTOS_AT_ONCE = 3;

/**
 * One picture of the shop, or none any more where there is one to be taken away. Like every pick below, it calls
 * back only with a picture.
 */
export function pickPhotoFromAlbumOrCamera(
  onUri: (uri: string) => void,
  onRemove?: () => void,
): void {
  showImageSourceOptions('请选择图片来源', [
    sourceRow('从相册选择', () => pickOne('album', SINGLE_PHOTO, onUri)),
    sourceRow('拍照', () => pickOne('camera', SINGLE_PHOTO, onUri)),
    ...(onRemove ? [{ label: '移除照片', onPress: onRemove }] : []),
  ]);
}

/** Another picture in place of the one that is shown. */
export function pickNewPhoto(onUri: (uri: string) => void): void {
  showImageSourceOptions('更改图片', [
    sourceRow('拍照', () => pickOne('camera', SINGLE_PHOTO, onUri)),
    sourceRow('照片图库', () => pickOne('album', SINGLE_PHOTO, onUri)),
  ]);
}

/** A photo of a licence or of an identity card. */
export function pickQualificationPhoto(
  onUri: (uri: string) => void,
  purpose?: PermissionPurpose,
): void {
  const pick = (source: PhotoSource) => () => pickOne(source, SMALL_PHOTO, onUri, purpose);
  showImageSourceOptions('请选择图片来源', [
    sourceRow('拍照', pick('camera')),
    sourceRow('相册', pick('album')),
  ]);
}

/** A picture for the customers of the shop. */
export function pickShopPhoto(
  purpose: 'shopAvatar' | 'shopAlbum',
  onUri: (uri: string) => void,
): void {
  const pick = (source: PhotoSource) => () => pickOne(source, SMALL_PHOTO, onUri, purpose);
  showImageSourceOptions('请选择图片来源', [
    sourceRow('拍照', pick('camera')),
    sourceRow('照片图库', pick('album')),
  ]);
}

/** Up to as many pictures as the form still takes. */
export function pickStoreFacadePhotos(remaining: number, onUris: (uris: string[]) => void): void {
  if (remaining <= 0) return;
  const limit = Math.min(remaining, FACADE_PHOTOS_AT_ONCE);
  showImageSourceOptions('门头实景照', [
    sourceRow('从相册选择（可多选）', () => pickSeveral(FACADE_PHOTO, limit, onUris)),
    sourceRow('拍照', () => pickOne('camera', FACADE_PHOTO, (uri) => onUris([uri]))),
  ]);
}

export function pickAiMenuPhotosFromAlbum(onUris: (uris: string[]) => void): void {
  quietly(() => pickSeveral(READABLE_PHOTO, MENU_PHOTOS_AT_ONCE, onUris));
}

export function pickAiMenuPhotosFromCamera(onUris: (uris: string[]) => void): void {
  quietly(() => pickOne('camera', READABLE_PHOTO, (uri) => onUris([uri])));
}

/** A refused permission counts as cancelled: the user has been told already. */
export async function launchCameraWithPermission(
  options: PickerOptions,
  purpose: PermissionPurpose = 'generic',
): Promise<PickerResult> {
  const isAllowed = await ensureCameraPermission(purpose);
  return isAllowed ? pickFromCamera(options) : { didCancel: true };
}

export function pickPhotoWithPermission(
  source: PhotoSource,
  options: PickerOptions,
  purpose: PermissionPurpose = 'generic',
): Promise<PickerResult> {
  return source === 'camera'
    ? launchCameraWithPermission(options, purpose)
    : pickFromLibrary(options);
}

export function runPickPhotoAfterActionSheetClose(
  source: PhotoSource,
  options: PickerOptions,
  onResult: (result: PickerResult) => void,
  purpose: PermissionPurpose = 'generic',
): void {
  scheduleAfterActionSheetClose(() =>
    quietly(async () => onResult(await pickPhotoWithPermission(source, options, purpose))),
  );
}

/** Tells the user that the picker failed, and answers whether it did. */
export function reportImagePickerError(
  result: PickerResult,
  fallback = '无法打开相机或相册',
  { silent = false }: { silent?: boolean } = {},
): boolean {
  if (result.didCancel || !result.errorCode) return false;
  if (!silent) showTip('提示', result.errorMessage || fallback);
  return true;
}

/** The picker waits once more, so that it never opens over a sheet that is still closing. */
function sourceRow(label: string, pick: () => Promise<void>): ActionSheetOption {
  return { label, onPress: () => scheduleAfterActionSheetClose(() => quietly(pick)) };
}

async function pickOne(
  source: PhotoSource,
  options: PickerOptions,
  onUri: (uri: string) => void,
  purpose?: PermissionPurpose,
): Promise<void> {
  const result = await pickPhotoWithPermission(source, options, purpose);
  const fallback = source === 'camera' ? '无法打开相机' : '无法打开相册';
  if (reportImagePickerError(result, fallback)) return;
  const uri = result.assets?.[0]?.uri;
  if (uri) onUri(uri);
}

async function pickSeveral(
  options: PickerOptions,
  limit: number,
  onUris: (uris: string[]) => void,
): Promise<void> {
  const result = await pickFromLibrary({ ...options, selectionLimit: limit });
  if (reportImagePickerError(result, '无法打开相册')) return;
  const uris = (result.assets ?? []).flatMap(({ uri }) => uri || []).slice(0, limit);
  if (uris.length > 0) onUris(uris);
}
