import { type ApiFailure, failure, noAnswer } from '../../net/answer';
import { toNumber } from '../../util/numbers';
import { textOf } from '../../util/text';

/** What the merchant reads when the chat kit does not do what it should. */
export const CHAT_TEXTS = {
  unavailable: '即时通讯服务暂不可用，请稍后再试',
  quota: '即时通讯账号已达上限，请改用电话联系业务经理',
  connecting: '即时通讯正在连接，请稍后再发',
  network: '网络异常，请检查网络后重试',
  noShop: '请先登录并选择店铺',
} as const;

const NETWORK_CODES = [2801, 2803, 2805];
const REPEATED_LOGIN = 2501;
const EXPIRED_SIGNATURE = [70001, 70014];

/** What the chat kit refused something with: a code, a message, or neither. */
interface Refusal {
  code?: number;
  text: string;
}

function refusalOf(error: unknown): Refusal {
  if (typeof error !== 'object' || error === null) return { text: textOf(error).trim() };
  const { code, message } = error as { code?: unknown; message?: unknown };
  return { code: toNumber(code), text: textOf(message).trim() };
}

/** The platform has more users than it paid for: the shop can read, but not write. */
export function isTimAccountQuotaExceededError(error: unknown): boolean {
  const text = refusalOf(error).text.toLowerCase();
  return (
    text.includes('number of accounts exceeds') ||
    (text.includes('exceeds the limit') && text.includes('account'))
  );
}

/** The kit refuses a second login of the user who is logged in: nothing is wrong. */
export function isRepeatedLogin(error: unknown): boolean {
  const { code, text } = refusalOf(error);
  return code === REPEATED_LOGIN || /repeat login|already log(in|ged)/i.test(text);
}

export function isSignatureExpired(error: unknown): boolean {
  return EXPIRED_SIGNATURE.includes(refusalOf(error).code ?? 0);
}

/** The connection is gone, or the login with it: a new login may help. */
export function isConnectionLost(error: unknown): boolean {
  const { code, text } = refusalOf(error);
  return [...NETWORK_CODES, 2999].includes(code ?? 0) || NOT_READY.test(text) || NETWORK.test(text);
}

const NOT_READY = /not ready|not login|not logged|sdk not/i;
const NETWORK = /network|timeout|disconnect|socket|280[135]/i;

/** Turns what the chat kit says into words for a merchant; its own are English. */
export function kitFailure(error: unknown, fallback: string = CHAT_TEXTS.unavailable): ApiFailure {
  const { code, text } = refusalOf(error);
  if (isTimAccountQuotaExceededError(error) || /SignModule/i.test(text)) {
    return failure(CHAT_TEXTS.quota);
  }
  if (NOT_READY.test(text)) return failure(CHAT_TEXTS.connecting);
  if (NETWORK_CODES.includes(code ?? 0) || NETWORK.test(text)) return noAnswer(CHAT_TEXTS.network);
  if (/[\u4e00-\u9fff]/.test(text)) return failure(text);
  return failure(code && text ? `${fallback}(${code})` : fallback);
}
