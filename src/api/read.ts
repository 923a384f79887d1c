/**
 * How a family of operations says what its answers hold: a table of fields, from which a reader is
 * made once.
 *
 *   export type Dish = ReturnType<typeof readDish>;
 *
 *   const readDish = recordReader({
 *     dish_id: id('dish_id', 'id'),
 *     name: text('dish_name', 'title'),
 *     price: number('price'),
 *     sizes: listOf(readSize, 'size_list'),
 *   });
 *
 *   export async function dishInfo(dish_id: string): Promise<ApiResult<Dish>> {
 *     return readRecord(await apiGet('goods_ic', PATHS.dishInfo, { dish_id }), readDish);
 *   }
 *
 * Names are looked up in the order given, each in both spellings: `dish_name` finds `dishName` too.
 * A field for which the answer has nothing is absent. The readers of fields:
 *
 *   given        the first value present, unchanged
 *   scalar       the first value that is a text or a number, unchanged
 *   text         the first value present, as text; `trimmedText` without blanks at its ends
 *   filledText   the first value that is more than blanks, trimmed; `textOrEmpty` is never absent
 *   int          the first value present, as the whole number with which it begins
 *   number       the first value that is a number
 *   flag         the first value present, as whether it stands for yes: 1, "1", true or "true"
 *   code         the first value that stands for a state, as a whole number; true is 1
 *   id           the first value that can be an id, text or number, with every digit
 *   numericId    the same as a number; one too long for a number stays text
 *   listOf       the first value present, when it is a list, each entry read by a reader
 *   readBy       the first value present, as a function makes it
 *   firstOf      the first value of which a function makes anything
 *   exact        one spelling only, unchanged; stands in place of a name: `int(exact('is_new'))`
 *   either       one reader's value, else another's
 *
 * `values.ts` reads single values, `outcome.ts` makes the results of operations.
 */

import { idOf } from '../util/id';
import { snakeCase } from '../util/text';
import {
  type ApiRecord,
  asApiRecord,
  codeFromApi,
  flagFromApi,
  numFromApi,
  parseGoodsSkuInt,
  strFromApi,
} from './values';

export type Field<T> = (row: ApiRecord) => T;
type Fields = Readonly<Record<string, Field<unknown>>>;

/** A name in either spelling, or a reader that finds the value. */
type Source = string | Field<unknown>;

/** What a table of fields reads. */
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

export function given(...sources: Source[]): Field<unknown> {
  return firstOf((value) => value, ...sources);
}

export function scalar(...sources: Source[]): Field<string | number | undefined> {
  return firstOf(
    (value) => (typeof value === 'string' || typeof value === 'number' ? value : undefined),
    ...sources,
  );
}

export function text(...sources: Source[]): Field<string | undefined> {
  return readBy(strFromApi, ...sources);
}

export function trimmedText(...sources: Source[]): Field<string | undefined> {
  return readBy((value) => strFromApi(value)?.trim(), ...sources);
}

export function filledText(...sources: Source[]): Field<string | undefined> {
  return firstOf((value) => strFromApi(value)?.trim() || undefined, ...sources);
}

export function textOrEmpty(...sources: Source[]): Field<string> {
  return either(filledText(...sources), () => '') as Field<string>;
}

export function int(...sources: Source[]): Field<number | undefined> {
  return readBy(parseGoodsSkuInt, ...sources);
}

export function number(...sources: Source[]): Field<number | undefined> {
  return firstOf(numFromApi, ...sources);
}

export function flag(...sources: Source[]): Field<boolean | undefined> {
  return readBy(flagFromApi, ...sources);
}

export function code(...sources: Source[]): Field<number | undefined> {
  return firstOf(codeFromApi, ...sources);
}

export function id(...sources: Source[]): Field<string | number | undefined> {
  return firstOf(idOf, ...sources);
}

export function numericId(...sources: Source[]): Field<string | number | undefined> {
  return firstOf(
    (value) => {
      const found = idOf(value);
      return /^\d{1,15}$/.test(String(found)) ? Number(found) : found;
    },
    ...sources,
  );
}

export function listOf<T>(
  readEntry: (entry: unknown) => T,
  ...sources: Source[]
): Field<T[] | undefined> {
  return readBy(
    (list) => {
      return Array.isArray(list) ? list.map((entry) => readEntry(entry)) : undefined;
    },
    ...sources,
  );
}

export function readBy<T>(read: (value: unknown) => T, ...sources: Source[]): Field<T | undefined> {
  const find = given(...sources);
  return (row) => {
    const value = find(row);
    return value === undefined ? undefined : read(value);
  };
}

export function firstOf<T>(
  read: (value: unknown) => T,
  ...sources: Source[]
): Field<T | undefined> {
  const spelled = sources.flatMap((source): Source[] =>
    typeof source === 'string' ? spellingsOf(source) : [source],
  );
  // One plain loop: a list of orders looks up tens of thousands of fields.
  return (row) => {
    for (const source of spelled) {
      const value = typeof source === 'string' ? row[source] : source(row);
      const found = value === undefined || value === null ? undefined : read(value);
      if (found !== undefined && found !== null) return found;
    }
    return undefined;
  };
}

export function exact(name: string): Field<unknown> {
  return (row) => row[name] ?? undefined;
}

export function either<A, B>(first: Field<A>, second: Field<B>): Field<A | B> {
  return (row) => first(row) ?? second(row);
}

/** The name as given, then its twin: `order_id` and `orderId`. */
function spellingsOf(name: string): string[] {
  const twin = name.includes('_')
    ? name.replace(/_([a-z\d])/g, (_, letter: string) => letter.toUpperCase())
    : snakeCase(name);
  return twin === name ? [name] : [name, twin];
}
