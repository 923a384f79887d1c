import { showSystemToast } from '../platform/systemToast';
import { createPresenterSlot } from '../util/presenterSlot';
import { textOf } from '../util/text';

const toasts = createPresenterSlot<string>();
export const registerToastPresenter = toasts.register;

/** A short word that goes away by itself. */
export function showToast(text: unknown): void {
  const shown = textOf(text).trim();
  if (shown && !showSystemToast(shown)) toasts.present(shown);
}
