import { createPresenterSlot } from '../../util/presenterSlot';
import { runAlertCallback } from '../dialogs';

export interface PermissionUsageModalRequest {
  title: string;
  message: string;
  cancelText: string;
  confirmText: string;
  /** No cancel button, and the back key does nothing. */
  hideCancel?: boolean;
  /** False keeps the dialog open after the confirm button until it is dismissed. */
  closeOnConfirm?: boolean;
  onCancel?: () => unknown;
  onConfirm?: () => unknown;
}

const slot = createPresenterSlot<PermissionUsageModalRequest | undefined>();

export const registerPermissionUsageModalPresenter = slot.register;

export const runPermissionUsageModalCallback = runAlertCallback;

/** Returns whether there was a host to show the dialog. */
export function showPermissionUsageModal(request: PermissionUsageModalRequest): boolean {
  return slot.present(request);
}

export function dismissPermissionUsageModal(): void {
  slot.present(undefined);
}
