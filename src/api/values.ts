import { isWholeAnswer } from '../net/answer';
import { isSame } from '../util/layOver';
import { leadingInt } from '../util/numbers';
import { plainText } from '../util/text';

/** What one value of an answer stands for, in whichever form the service sent it. */
export type ApiRecord = Readonly<Record<string, unknown>>;

export function isApiRecord(value: unknown): value is ApiRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

const EMPTY_RECORD: ApiRecord = Object.freeze({});

/** The value when it is a record, else an empty one. */
export function asApiRecord(value: unknown): ApiRecord {
  return isApiRecord(value) ? value : EMPTY_RECORD;
}

/** The value when it is a list, else no entries. */
export function entriesOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/**
 * The one record of a payload; none when every field is empty. Some services send no data, but write the fields
 * of a record beside those that say how the request went. {"flag": 1, "costMs": 12} is none: its reader finds
 * nothing in it.
 */
export function onlyRecordOf(
  payload: unknown,
  read?: (record: ApiRecord) => object,
): ApiRecord | undefined {
  if (!isApiRecord(payload)) return undefined;
  const fields = Object.entries(payload).filter(([, value]) => value !== null);
  if (!isWholeAnswer(payload)) return fields.length > 0 ? payload : undefined;
  const own = Object.fromEntries(fields.filter(([name]) => !ABOUT_THE_REQUEST.has(name)));
  if (!read) return Object.keys(own).length > 0 ? payload : undefined;
  const [found, nothing] = [read(own), read({})] as [ApiRecord, ApiRecord];
  const isFound = Object.keys(nothing).some((name) => !isSame(found[name], nothing[name]));
  return isFound ? payload : undefined;
}

const ABOUT_THE_REQUEST = new Set([
  ...['flag', 'status', 'code', 'success', 'result', 'err', 'resultCode'],
  ...['msg', 'message', 'messege', 'time', 'timestamp', 'traceId', 'requestId'],
]);

/** The rows of a payload: a list, else one that it wraps, else the payload as the only row. */
export function rowsOf(payload: unknown, names: readonly string[] = ['list', 'data']): unknown[] {
  if (Array.isArray(payload)) return payload;
  const record = asApiRecord(payload);
  const wrapped = names.map((name) => record[name]).find(Array.isArray);
  if (wrapped) return wrapped;
  // A page without rows is no row, and neither is an answer without a payload.
  if ('list' in record || isWholeAnswer(payload)) return [];
  const row = onlyRecordOf(payload);
  return row ? [row] : [];
}

/** The first value that is neither null nor absent, unchanged. */
export function apiCoalesce(...values: unknown[]): unknown {
  return values.find((value) => value !== null && value !== undefined);
}

/** The first value that is neither null nor absent, as text; a blank text counts. */
export function strFromApi(...values: unknown[]): string | undefined {
  return plainText(apiCoalesce(...values));
}

/** The first value that reads as a finite number; the empty text is passed over. */
export function numFromApi(...values: unknown[]): number | undefined {
  for (const value of values) {
    if (value === undefined || value === '' || typeof value === 'object') continue;
    const converted = Number(value);
    if (Number.isFinite(converted)) return converted;
  }
  return undefined;
}

/**
 * Whether a flag is set. Services write 1, "1", true or "true" for it, and anything else for one that is
 * not. Undefined where none came.
 */
export function flagFromApi(value: unknown): boolean | undefined {
  if (typeof value === 'number') return value === 1;
  const text = plainText(value)?.trim().toLowerCase();
  return text === undefined ? undefined : text === 'true' || Number(text || 0) === 1;
}

/** What stands for a state, as a whole number: 3 for "3", 1 for true. A blank text stands for none. */
export function codeFromApi(value: unknown): number | undefined {
  const number = leadingInt(value);
  if (number !== undefined) return number;
  const isFlag = /^(true|false)$/i.test(plainText(value)?.trim() ?? '');
  return isFlag ? Number(flagFromApi(value)) : undefined;
}

/** The whole number with which a value begins: 12 for "12.9", 7 for " 7kg". */
export function parseGoodsSkuInt(value: unknown): number | undefined {
  return leadingInt(value);
}

/** What a text of JSON stands for; anything else stays as it is. */
export function parseJsonIfString(value: unknown): unknown {
  if (typeof value !== 'string' || !/^\s*(\{.*\}|\[.*\])\s*$/s.test(value)) return value;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}
