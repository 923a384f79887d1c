import { createPresenterSlot } from '../util/presenterSlot';

export interface ActionSheetOption {
  label: string;
  /** It holds now. */
  isChosen?: boolean;
  onPress?: () => unknown;
}

export interface ActionSheetRequest {
  title?: string;
  options: ActionSheetOption[];
  cancelLabel: string;
  onCancel?: () => unknown;
}

const sheets = createPresenterSlot<ActionSheetRequest | null>();
export const registerIosStyleActionSheetPresenter = sheets.register;

/** Offers a choice under a title. */
export function showOptions(
  title: string,
  options: ActionSheetOption[],
  cancelLabel?: string,
): void {
  showIosStyleActionSheet(options, cancelLabel, undefined, title);
}

/** Offers the sources of a picture. The rows speak for themselves, so the title is not shown. */
export function showImageSourceOptions(_title: string, options: ActionSheetOption[]): void {
  showIosStyleActionSheet(options);
}

export function showIosStyleActionSheet(
  options: ActionSheetOption[],
  cancelLabel = '取消',
  onCancel?: () => unknown,
  title?: string,
): void {
  sheets.present({ title, options, cancelLabel, onCancel });
}

export function dismissIosStyleActionSheet(): void {
  sheets.present(null);
}

/** Waits until the sheet has closed: the phone can't open a dialog while another one is closing. */
export function scheduleAfterActionSheetClose(action: () => void): void {
  setTimeout(action, 120);
}
