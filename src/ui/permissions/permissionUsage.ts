import { askPermission, holdsPermission } from '../../platform/permissions';
import { createLatest } from '../../util/latest';
import { showTip } from '../dialogs';
import { getPermissionUsageAgreed, setPermissionUsageAgreed } from './permissionUsageAgreement';
import { dismissPermissionUsageModal, showPermissionUsageModal } from './permissionUsageModal';
import {
  buildPermissionPurposeMessage,
  CAMERA_USAGE,
  PERMISSION_USAGE_TITLE,
  type PermissionPurpose,
  type PermissionUsageExplain,
} from './permissionUsageTexts';

/** The album needs no permission: the system shows it, and hands over what was chosen there. */
export async function ensureCameraPermission(
  purpose: PermissionPurpose = 'generic',
): Promise<boolean> {
  const explain = CAMERA_USAGE[purpose];
  if (await holdsPermission('camera')) return true;

  return requestWithUsageExplainModal(explain, async () => {
    const answer = await askPermission('camera', {
      title: PERMISSION_USAGE_TITLE,
      message: buildPermissionPurposeMessage(explain),
      buttonPositive: '允许',
      buttonNegative: '拒绝',
    });
    if (answer !== 'granted') showTip('提示', explain.denied);
    return answer === 'granted';
  });
}

/**
 * Asks the system only after the user agreed to the explanation, which is shown until they once
 * did. The explanation stays open behind the system's question.
 */
async function requestWithUsageExplainModal(
  explain: PermissionUsageExplain,
  request: () => Promise<boolean>,
): Promise<boolean> {
  if (await getPermissionUsageAgreed()) return request();
  const isOnShow = explanations.take();
  if (!(await agreesToUsage(explain))) return false;
  try {
    // On a phone whose store is full the explanation comes again next time.
    await setPermissionUsageAgreed().catch(() => {});
    return await request();
  } catch {
    return false;
  } finally {
    if (isOnShow()) dismissPermissionUsageModal();
  }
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
      title: PERMISSION_USAGE_TITLE,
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
