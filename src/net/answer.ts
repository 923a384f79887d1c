import { toNumber } from '../util/numbers';
import { quoteLongIds, quoteLongNumbers } from '../util/quoteLongNumbers';
import { plainText } from '../util/text';
import { wording } from '../util/wording';

/** What every request function and every operation built on one gives back; none of them throws. */
export type ApiResult<Data = unknown, Blank = undefined> = ApiSuccess<Data> | ApiFailure<Blank>;

export interface ApiSuccess<Data = unknown> {
  success: true;
  data: Data;
  kind?: undefined;
  message?: undefined;
  blank?: undefined;
  /** Named by a few request functions only. */
  requestUrl?: string;
}

export interface ApiFailure<Blank = undefined> {
  success: false;
  data?: undefined;
  /**
   * Missing when the service refused. Without an answer nobody knows whether a change was made: look
   * before you send it again.
   */
  kind?: 'noAnswer' | 'loginExpired' | 'calledOff';
  /** Meant for the user. */
  message: string;
  requestUrl?: string;
  /** What the merchant may go on with all the same: see `orBlank`. */
  blank?: Blank;
}

export type JsonRecord = Record<string, unknown>;

export type JsonBodyParseResult = { ok: true; json: JsonRecord } | { ok: false; message: string };

const HTML_INSTEAD_OF_JSON = '服务器返回异常，请稍后重试';
const NOT_JSON = unreadable('数据解析失败，请稍后重试');
const REQUEST_FAILED = '请求失败';

/** Says that an answer is none. What is wrong with it, only a developer wants to know. */
export function unreadable(fault: string): string {
  return wording(fault, '系统繁忙，请稍后重试');
}

/** Reads and judges the body of an answer. */
export function judgeBody(body: string): ApiResult {
  const parsed = parseHttpJsonBody(body);
  return parsed.ok ? judge(parsed.json, sentMessage) : noAnswer(parsed.message);
}

/** As `judgeBody`, with every long number kept as text. */
export function judgeBodyWithBigInt(body: string): ApiResult {
  if (body.trimStart().startsWith('<')) return noAnswer(HTML_INSTEAD_OF_JSON);
  return judgeParsed(() => parseJsonTextWithBigInt(body), tellingMessage);
}

/** As `judgeBody`, for an answer that is wanted as a whole: figures can stand beside its payload. */
export function judgeBodyAsWhole(body: string): ApiResult {
  const parsed = parseHttpJsonBody(body);
  if (!parsed.ok) return noAnswer(parsed.message);
  const judged = judge(parsed.json, sentMessage);
  return judged.success ? { success: true, data: parsed.json } : judged;
}

/** Judges a body that can be nothing but JSON. */
export function judgePlainJson(body: string): ApiResult {
  return judgeParsed(() => parseJson(body), sentMessage);
}

export function failure(message: string): ApiFailure {
  return EXPIRED_LOGIN.test(message)
    ? { success: false, kind: 'loginExpired', message }
    : { success: false, message };
}

/** The services have no code for an expired login, only words. */
const EXPIRED_LOGIN = /token|(请先|重新|未)登录|登录(状态)?已?(失效|过期)/i;

/** For a request that got no answer, or one that came from somebody else on the way. */
export function noAnswer(message: string): ApiFailure {
  return { success: false, kind: 'noAnswer', message };
}

/** The merchant was asked, and decided against it: they need no word of it. */
export const CALLED_OFF: ApiFailure = { success: false, kind: 'calledOff', message: '' };

/** What may not be there yet, as a bank account. */
export type OrBlank<Data> = ApiResult<Data, Data>;

/**
 * Whether a refusal says that there is nothing yet, nobody knows: it stays a failure, and the merchant decides
 * whether to go on with `blank`.
 */
export function orBlank<Data>(answer: ApiResult<Data>, blank: Data): OrBlank<Data> {
  return answer.success || answer.kind ? answer : { ...answer, blank };
}

/**
 * Whether a thing was done, by what a later look says. Undefined without an answer: one has to look
 * again. A service that refuses to tell must not keep anybody from trying again.
 */
export function wasSeen<Data>(
  look: ApiResult<Data>,
  isDone: (data: Data) => boolean,
): boolean | undefined {
  if (look.success) return isDone(look.data);
  return look.kind === 'noAnswer' ? undefined : false;
}

export function parseHttpJsonBody(body: string): JsonBodyParseResult {
  const text = body.trim();
  if (text === '') return { ok: false, message: unreadable('服务器返回空内容') };
  if (text.startsWith('<')) return { ok: false, message: HTML_INSTEAD_OF_JSON };
  try {
    const json = parseJson(text);
    return isRecord(json)
      ? { ok: true, json }
      : { ok: false, message: unreadable('数据格式异常，请稍后重试') };
  } catch {
    return { ok: false, message: NOT_JSON };
  }
}

/** Whole numbers that JavaScript would round, as 64-bit ids are, come as text. */
function parseJson(text: string): unknown {
  return JSON.parse(quoteLongIds(text));
}

/** Reads JSON with every number of more than 15 characters left as text. */
export function parseJsonTextWithBigInt(text: string): unknown {
  return JSON.parse(quoteLongNumbers(text));
}

/**
 * The services say "it worked" in different ways, and this knows them all. A `flag` that reads as a
 * number decides alone.
 */
export function isApiJsonBusinessSuccess(answer: JsonRecord): boolean {
  const { flag, status, code, success, result } = answer;
  const flagNumber = typeof flag === 'boolean' ? Number(flag) : toNumber(flag);
  if (flagNumber !== undefined) return flagNumber === 1;
  return (
    [0, '0'].some((zero) => zero === status || zero === code) ||
    (typeof code === 'string' && ['SUCCESS', 'OK'].includes(code.trim().toUpperCase())) ||
    success === true ||
    [true, 'true', 1, '1'].some((yes) => yes === result)
  );
}

const wholeAnswers = new WeakSet<object>();

/** The answer's `data`, else its `value`, else the answer as a whole. */
export function payloadOf(answer: JsonRecord): unknown {
  const payload = answer.data ?? answer.value;
  if (payload !== undefined && payload !== null) return payload;
  wholeAnswers.add(answer);
  return answer;
}

/**
 * Whether a payload is the answer as a whole, because the service sent no data. It says how the
 * request went, and is neither a row nor a record.
 */
export function isWholeAnswer(payload: unknown): boolean {
  return isRecord(payload) && wholeAnswers.has(payload);
}

type MessageOf = (answer: JsonRecord) => unknown;

function judgeParsed(parse: () => unknown, messageOf: MessageOf): ApiResult {
  let answer: unknown;
  try {
    answer = parse();
  } catch {
    return noAnswer(NOT_JSON);
  }
  return judge(answer, messageOf);
}

function judge(answer: unknown, messageOf: MessageOf): ApiResult {
  if (!isRecord(answer)) return failure(REQUEST_FAILED);
  if (isApiJsonBusinessSuccess(answer)) return { success: true, data: payloadOf(answer) };
  return failure(plainText(messageOf(answer)) ?? REQUEST_FAILED);
}

/** The first message that the service sent, even an empty one. */
function sentMessage({ msg, message, messege }: JsonRecord): unknown {
  return msg ?? message ?? messege;
}

/** The first message that says something. */
function tellingMessage({ msg, message, messege }: JsonRecord): unknown {
  return msg || message || messege || undefined;
}

function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null;
}
