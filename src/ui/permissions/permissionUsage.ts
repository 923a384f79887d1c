import {
  androidApiLevel,
  askPermission,
  holdsPermission,
  type PermissionName,
  SCOPED_STORAGE_API_LEVEL,
} from '../../platform/permissions';
import { createLatest } from '../../util/latest';
import { showTip } from '../dialogs';
import {
  getPermissionUsageAgreed,
  type PermissionKind,
  setPermissionUsageAgreed,
} from './permissionUsageAgreement';
import { dismissPermissionUsageModal, showPermissionUsageModal } from './permissionUsageModal';
import {
  buildPermissionPurposeMessage,
  CAMERA_USAGE,
  GALLERY_USAGE,
  type PermissionPurpose,
  type PermissionUsageExplain,
  permissionUsageTitle,
} from './permissionUsageTexts';

export interface GalleryPermissionOptions {
  /** Asks the system alone: no explanation before, no tip after. */
  silent?: boolean;
}

const MEDIA_PERMISSIONS_API_LEVEL = 33;

export async function ensureCameraPermission(
  purpose: PermissionPurpose | 'photo' = 'generic',
): Promise<boolean> {
  const explain = CAMERA_USAGE[purpose === 'photo' ? 'generic' : purpose];
  if (await holdsPermission('camera')) return true;

  return requestWithUsageExplainModal('camera', explain, async () => {
    if (await isGranted('camera', explain)) return true;
    showTip('提示', explain.denied);
    return false;
  });
}

export const ensureAndroidCameraPermission = ensureCameraPermission;

export function ensureReadMediaImagesPermission(
  purpose?: PermissionPurpose,
  options?: GalleryPermissionOptions,
): Promise<boolean> {
  return ensureGalleryPermission('pictures', purpose, options);
}

export function ensureReadMediaVideoPermission(
  purpose?: PermissionPurpose,
  options?: GalleryPermissionOptions,
): Promise<boolean> {
  return ensureGalleryPermission('videos', purpose, options);
}

/**
 * Asks the system only after the user agreed to the explanation, which is shown until they once
 * did. The explanation stays open behind the system's question.
 */
export async function requestWithUsageExplainModal(
  kind: PermissionKind,
  explain: PermissionUsageExplain,
  request: () => Promise<boolean>,
): Promise<boolean> {
  if (await getPermissionUsageAgreed(kind)) return request();
  const isOnShow = explanations.take();
  if (!(await agreesToUsage(explain))) return false;
  try {
    // On a phone whose store is full the explanation comes again next time.
    await setPermissionUsageAgreed(kind).catch(() => {});
    return await request();
  } catch {
    return false;
  } finally {
    if (isOnShow()) dismissPermissionUsageModal();
  }
}

async function ensureGalleryPermission(
  media: 'pictures' | 'videos',
  purpose: PermissionPurpose = 'generic',
  { silent = false }: GalleryPermissionOptions = {},
): Promise<boolean> {
  const explain = GALLERY_USAGE[purpose];
  const apiLevel = androidApiLevel();
  const permission = apiLevel >= MEDIA_PERMISSIONS_API_LEVEL ? media : 'readStorage';
  if (await holdsPermission(permission)) return true;

  const request = async () => {
    if (await isGranted(permission, explain)) return true;
    // The system's own picker opens without the permission.
    if (apiLevel >= SCOPED_STORAGE_API_LEVEL) return true;
    if (!silent) showTip('提示', explain.denied);
    return false;
  };
  return silent ? request() : requestWithUsageExplainModal('gallery', explain, request);
}

async function isGranted(
  permission: PermissionName,
  explain: PermissionUsageExplain,
): Promise<boolean> {
  const answer = await askPermission(permission, {
    title: permissionUsageTitle(explain),
    message: buildPermissionPurposeMessage(explain),
    buttonPositive: '允许',
    buttonNegative: '拒绝',
  });
  return answer === 'granted';
}

const explanations = createLatest();

/** Refuses the request whose explanation is shown, when a newer one takes its place. */
let declineShownAsk: (() => void) | undefined;

function agreesToUsage(explain: PermissionUsageExplain): Promise<boolean> {
  declineShownAsk?.();
  return new Promise((resolve) => {
    const decline = () => resolve(false);
    declineShownAsk = decline;
    const isShown = showPermissionUsageModal({
      title: permissionUsageTitle(explain),
      message: buildPermissionPurposeMessage(explain),
      cancelText: '暂不授权',
      confirmText: '同意并授权',
      closeOnConfirm: false,
      onCancel: decline,
      onConfirm: () => resolve(true),
    });
    if (!isShown) decline();
  });
}
