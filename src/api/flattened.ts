import { type ApiRecord, isApiRecord } from './values';

/** Lifts the records under these names, and those within them, into the record around them. */
export function flattened(
  record: ApiRecord,
  wrappers: readonly string[],
  rounds: number,
): ApiRecord {
  let flat = record;
  for (let round = 0; round < rounds; round += 1) {
    const wrapped = wrappers.map((name) => flat[name]).filter(isApiRecord);
    if (wrapped.length === 0) break;
    flat = Object.assign({}, flat, ...wrapped);
  }
  return flat;
}
