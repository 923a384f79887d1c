import { type ApiFailure, failure } from '../net/answer';
import { backToLogin, takeShopTicket } from '../session/appEvents';
import { createPresenterSlot } from '../util/presenterSlot';
import { ignoreFailure } from '../util/quietly';
import { textOf } from '../util/text';

type Callback = () => unknown;

export interface AlertButton {
  text: string;
  role?: 'cancel' | 'destructive';
  /** Gets what was typed when the alert asks for a text. */
  onPress?: (typed: string) => unknown;
}

export interface AlertRequest {
  title: string;
  message: string;
  buttons: AlertButton[];
  /** Present when the alert asks for a text: what stands in the field at first. */
  defaultValue?: string;
}

const alerts = createPresenterSlot<AlertRequest>();
export const registerAlertPresenter = alerts.register;

/**
 * Tells the user something. An expired login is left out under the title "提示", and "请先登录" without any:
 * they come from requests that nobody asked for. What was pressed is answered with `showRefusal`.
 */
export function showTip(title: unknown, message: unknown, onOk?: Callback): void {
  const head = textOf(title).trim();
  if (head === '提示' && isLoginExpired(message)) return;
  if (head === '' && textOf(message).trim() === '请先登录') return;
  showAlert(title, message, [{ text: '知道了', onPress: onOk }]);
}

/** Says something after which there is but one way on. */
export function showOnlyWay(message: unknown, wayText: string, onGo: Callback): void {
  showAlert('', message, [{ text: wayText, onPress: onGo }]);
}

/**
 * Answers a press that the service refused. The merchant asked, so they hear it in any case. Where the login
 * has expired, the title says what failed, and a button leads to the login, as on a page.
 */
export function showRefusal(
  failed: string,
  reason?: string,
  onOk?: Callback,
  subject = '提示',
): void {
  const message = textOf(reason).trim() || failed;
  if (isLoginExpired(message)) {
    showCustomConfirm(failed, message, '知道了', '重新登录', backToLogin.emit, onOk);
  } else {
    showTip(subject, message, onOk);
  }
}

export function showConfirm(
  title: unknown,
  message: unknown,
  onOk?: Callback,
  onCancel?: Callback,
): void {
  showCustomConfirm(title, message, '取消', '确定', onOk, onCancel);
}

export function showCustomConfirm(
  title: unknown,
  message: unknown,
  cancelText: string,
  okText: string,
  onOk?: Callback,
  onCancel?: Callback,
): void {
  showAlert(title, message, [
    { text: cancelText, role: 'cancel', onPress: onCancel },
    { text: okText, onPress: onOk },
  ]);
}

/**
 * Before a save replaces what the service refuses to tell: whether it shall. Nobody is asked where something is
 * known to stand there, or after a lost answer. Who has entered another shop by then agrees to nothing there.
 */
export async function mayReplace({ message, blank }: ApiFailure<unknown>): Promise<boolean> {
  if (blank === undefined) return false;
  const isSameShop = takeShopTicket();
  return new Promise((resolve) =>
    showCustomConfirm(
      message.trim() || '加载失败',
      '没有读到已保存的内容，继续保存会用这次填写的替换它',
      '取消',
      '仍要保存',
      () => resolve(isSameShop()),
      () => resolve(false),
    ),
  );
}

/** Asks before something is gone for good. */
export function showRemoval(
  title: unknown,
  message: unknown,
  okText: '删除' | '废除',
  onOk: Callback,
): void {
  showAlert(title, message, [
    { text: '取消', role: 'cancel' },
    { text: okText, role: 'destructive', onPress: onOk },
  ]);
}

/** Asks for one line of text. */
export function showPlainTextPrompt(
  title: unknown,
  message: unknown,
  defaultValue: string,
  confirmText: string,
  onSubmit: (text: string) => unknown,
  options: { onCancel?: Callback } = {},
): void {
  const buttons: AlertButton[] = [
    { text: '取消', role: 'cancel', onPress: options.onCancel },
    { text: confirmText, onPress: onSubmit },
  ];
  alerts.present({ title: textOf(title), message: textOf(message), buttons, defaultValue });
}

/** Runs the callback of a pressed button; its later failure is dropped. */
export function runAlertCallback(callback?: Callback): void {
  ignoreFailure(callback?.());
}

function isLoginExpired(message: unknown): boolean {
  return failure(textOf(message)).kind === 'loginExpired';
}

function showAlert(title: unknown, message: unknown, buttons: AlertButton[]): void {
  alerts.present({ title: textOf(title), message: textOf(message), buttons });
}
