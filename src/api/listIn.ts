import { asApiRecord, parseJsonIfString } from './values';

/**
 * The rows of an answer that may wrap its list under one of several names, and may write it as the
 * text of JSON. No list, no rows.
 */
export function listIn(payload: unknown, names: readonly string[]): unknown[] {
  const list = parseJsonIfString(payload);
  if (Array.isArray(list)) return list;
  // A record in a text is no list, whatever it holds.
  const record = asApiRecord(payload);
  const inner = names.map((name) => record[name]).find((value) => (value ?? null) !== null);
  return Array.isArray(inner) || typeof inner === 'string' ? listIn(inner, names) : [];
}
