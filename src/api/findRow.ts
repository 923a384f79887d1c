import type { ApiResult } from '../net/answer';

/** How many pages are searched: what was changed just now stands near the top. */
const MOST_PAGES = 10;

/** Looks for a row page by page. False: it is not there. Undefined: nobody can tell now. */
export async function findRow<Row>(
  fetch: (page: { pageNo: number; pageSize: number }) => Promise<ApiResult<Row[]>>,
  isIt: (row: Row) => boolean,
): Promise<Row | false | undefined> {
  for (let pageNo = 1; pageNo <= MOST_PAGES; pageNo += 1) {
    const { data, kind } = await fetch({ pageNo, pageSize: 50 });
    if (!data) return kind === 'noAnswer' ? undefined : false;
    const row = data.find(isIt);
    if (row !== undefined) return row;
    if (data.length === 0) return false;
  }
  return false;
}
