import { isWholeAnswer } from '../net/answer';
import { resolveShopIdFromLocalOrDecorate } from '../net/currentShop';
import { leadingInt } from '../util/numbers';

/**
 * Services spell one field in several ways. A family of operations says as data under which keys a
 * field may stand, and a reader made once from that table turns every answer into a record:
 *
 *   const readShop = recordReader({ shopName: text('shop_name', 'shopName') });
 */
export type ApiRecord = Readonly<Record<string, unknown>>;
export type Field<T> = (row: ApiRecord) => T;
type Fields = Readonly<Record<string, Field<unknown>>>;

/** What a table of fields reads; a field for which an answer has nothing is absent. */
export type RecordOf<F extends Fields> = {
  [Name in keyof F as undefined extends ReturnType<F[Name]> ? Name : never]?: ReturnType<F[Name]>;
} & {
  [Name in keyof F as undefined extends ReturnType<F[Name]> ? never : Name]: ReturnType<F[Name]>;
};

/** Makes a reader that builds a new record of the listed fields only. */
export function recordReader<F extends Fields>(fields: F): (source: unknown) => RecordOf<F> {
  // Filling in a copy that has all fields already is several times faster than adding them.
  const blank = Object.fromEntries(Object.keys(fields).map((name) => [name, undefined]));
  return (source) => {
    const row = asApiRecord(source);
    const record: Record<string, unknown> = { ...blank };
    for (const name in fields) record[name] = fields[name]?.(row);
    return record as RecordOf<F>;
  };
}

/** Makes a reader that keeps every field of the answer and lays the listed ones over them. */
export function overlayReader<F extends Fields>(
  fields: F,
): (source: unknown) => ApiRecord & RecordOf<F> {
  const read = recordReader(fields);
  return (source) => ({ ...asApiRecord(source), ...read(source) });
}

/** The first value present, unchanged. */
export function given(...keys: string[]): Field<unknown> {
  return keys.map(valueAt).reduce(either);
}

function valueAt(key: string): Field<unknown> {
  return (row) => row[key] ?? undefined;
}

/** The first value present, as text. */
export function text(...keys: string[]): Field<string | undefined> {
  return converted(given(...keys), String);
}

/** The first value present, as text without blanks at its ends. */
export function trimmedText(...keys: string[]): Field<string | undefined> {
  return converted(given(...keys), (value) => String(value).trim());
}

/** The first value that is more than blanks, trimmed. */
export function filledText(...keys: string[]): Field<string | undefined> {
  return keys
    .map((key) => converted(valueAt(key), (value) => String(value).trim() || undefined))
    .reduce(either);
}

/** The first value that is a number, or a text that is one as a whole. */
export function number(...keys: string[]): Field<number | undefined> {
  return keys.map((key) => converted(valueAt(key), (value) => numFromApi(value))).reduce(either);
}

/** The whole number with which the first value present begins. */
export function int(...keys: string[]): Field<number | undefined> {
  return converted(given(...keys), parseGoodsSkuInt);
}

/** What becomes of a field's value when there is one. */
function converted<T>(field: Field<unknown>, convert: (value: unknown) => T): Field<T | undefined> {
  return (row) => {
    const value = field(row);
    return value === undefined ? undefined : convert(value);
  };
}

/** The first value present when it is a list, each entry read by `readEntry`. */
export function listOf<T>(
  readEntry: (entry: unknown) => T,
  ...keys: string[]
): Field<T[] | undefined> {
  return converted(given(...keys), (list) =>
    Array.isArray(list) ? list.map((entry) => readEntry(entry)) : undefined,
  );
}

/** The first field's value, else the second's. */
export function either<A, B>(first: Field<A>, second: Field<B>): Field<A | B> {
  return (row) => first(row) ?? second(row);
}

/**
 * The rows of a payload: a list, else its `list` or `data`, else the payload as the only row. An
 * answer that came without a payload of its own stands for itself there, and is no row.
 */
export function rowsOf(payload: unknown): unknown[] {
  if (Array.isArray(payload)) return payload;
  if (!isApiRecord(payload)) return [];
  if (Array.isArray(payload.list)) return payload.list;
  if (Array.isArray(payload.data)) return payload.data;
  return isWholeAnswer(payload) ? [] : [payload];
}

/** The value when it is a list, else no entries. */
export function entriesOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

export function isApiRecord(value: unknown): value is ApiRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

const EMPTY_RECORD: ApiRecord = Object.freeze({});

export function asApiRecord(value: unknown): ApiRecord {
  return isApiRecord(value) ? value : EMPTY_RECORD;
}

/** The first value that is neither null nor absent, unchanged. */
export function apiCoalesce(...values: unknown[]): unknown {
  return values.find((value) => value !== null && value !== undefined);
}

/** The first value that is neither null nor absent, as text; a blank text counts. */
export function strFromApi(...values: unknown[]): string | undefined {
  const value = apiCoalesce(...values);
  return value === undefined ? undefined : String(value);
}

/** The first value that is more than blanks, as trimmed text. */
export function strFromApiFirstNonEmpty(...values: unknown[]): string | undefined {
  for (const value of values) {
    const filled = strFromApi(value)?.trim();
    if (filled) return filled;
  }
  return undefined;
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

/** The whole number with which a value begins: 12 for "12.9", 7 for " 7kg". */
export function parseGoodsSkuInt(value: unknown): number | undefined {
  return leadingInt(value);
}

/** The filter of an order list as the order service takes it: texts only, nothing absent. */
export function toOrderOcQueryTextMap(filter: ApiRecord): Record<string, string> {
  const texts: Record<string, string> = {};
  for (const [name, value] of Object.entries(filter)) {
    if (value === null || value === undefined) continue;
    texts[name] = typeof value === 'object' ? JSON.stringify(value) : String(value);
  }
  return texts;
}

/** The current shop, asked anew on every call, so that a switch counts from the next request on. */
export function resolveShopIdFromDecorate(): Promise<string | undefined> {
  return resolveShopIdFromLocalOrDecorate();
}
