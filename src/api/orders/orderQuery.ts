import type { ApiRecord } from '../values';

/** The filter of an order or refund list as texts, with the first page of ten unless it says more. */
export function pageQuery(filter: ApiRecord): Record<string, string> {
  return toOrderOcQueryTextMap({
    ...filter,
    pageNo: filter.pageNo ?? 1,
    pageSize: filter.pageSize ?? 10,
  });
}

/** The order service takes texts only, and nothing absent. */
export function toOrderOcQueryTextMap(filter: ApiRecord): Record<string, string> {
  const texts: Record<string, string> = {};
  for (const [name, value] of Object.entries(filter)) {
    if (value === null || value === undefined) continue;
    texts[name] = typeof value === 'object' ? JSON.stringify(value) : String(value);
  }
  return texts;
}
