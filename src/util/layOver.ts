type Values = Readonly<Record<string, unknown>>;

/** Tells the rows of a list apart, as by their codes. Without a key for each row a list is one value. */
export type RowKey = (row: Values) => string | undefined;

/**
 * Lays what was changed in a form over what stands at the service by now. A form has `changesSince`, which
 * also knows of saves whose answer was lost. Others work on the same shop: what they changed since the form
 * was opened stays, unless it was touched here, too.
 *
 *   layOver({ price: 8, stock: 2 }, { price: 8, stock: 30 }, { price: 9, stock: 30 }); // price 9, stock 2
 */
export function layOver<Value>(now: Value, opened: Value, typed: Value, keyOf?: RowKey): Value {
  return merge(now, opened, typed, keyOf ?? (() => undefined)) as Value;
}

/**
 * The same for `changesSince`, where fields mean nothing apart: those that are named come from one phone.
 *
 *   changesSince(opened, layTogether('least', 'most')); // nobody gets 20 to 15 from two phones
 */
export function layTogether<Form extends object>(...names: (keyof Form)[]) {
  return (now: Form, opened: Form, typed: Form): Form => {
    const isTouched = names.some((name) => !isSame(opened[name], typed[name]));
    const phone = isTouched ? typed : now;
    const together = Object.fromEntries(names.map((name) => [name, phone[name]]));
    return { ...layOver(now, opened, typed), ...together };
  };
}

function merge(now: unknown, opened: unknown, typed: unknown, keyOf: RowKey): unknown {
  if (isSame(opened, typed)) return now;
  if (isRecord(now) && isRecord(opened) && isRecord(typed)) {
    const names = Object.keys({ ...now, ...typed });
    return Object.fromEntries(
      names.map((name) => [name, merge(now[name], opened[name], typed[name], keyOf)]),
    );
  }
  const [nowRows, openedRows, typedRows] = [now, opened, typed].map((list) => byKey(list, keyOf));
  if (!nowRows || !openedRows || !typedRows) return typed;
  const rows = [...typedRows].flatMap(([key, row]) => {
    if (!openedRows.has(key)) return [row];
    // Somebody else took the row out. It comes back if it was changed here.
    if (!nowRows.has(key)) return isSame(openedRows.get(key), row) ? [] : [row];
    return [merge(nowRows.get(key), openedRows.get(key), row, keyOf)];
  });
  const added = [...nowRows].filter(([key]) => !openedRows.has(key) && !typedRows.has(key));
  return [...rows, ...added.map(([, row]) => row)];
}

/** Whether two values of a form say the same. The services write 5 yuan as "5.00". */
export function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other) || Object.is(plainAmount(one), plainAmount(other))) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((value, index) => isSame(value, other[index]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  return Object.keys({ ...one, ...other }).every((name) => isSame(one[name], other[name]));
}

function plainAmount(value: unknown): unknown {
  const isAmount = typeof value === 'string' && /^\d+\.\d+$/.test(value);
  return isAmount ? value.replace(/\.?0+$/, '') : value;
}

function byKey(list: unknown, keyOf: RowKey): Map<string, unknown> | undefined {
  if (!Array.isArray(list)) return undefined;
  const keys = list.map((row) => (isRecord(row) ? keyOf(row) : undefined));
  const isKeyed = keys.every((key) => key !== undefined) && new Set(keys).size === keys.length;
  return isKeyed ? new Map(list.map((row, index) => [keys[index] as string, row])) : undefined;
}

function isRecord(value: unknown): value is Values {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
