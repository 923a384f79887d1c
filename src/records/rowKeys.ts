import type { PageResult } from '../api/outcome';
import type { PageOptions } from './readPages';

interface KeyOptions<Row> {
  /** What a row says. Others may say the same. */
  contentOf: (row: Row) => unknown;
  /** What names a row and no other, as far as the service tells. */
  idOf?: (row: Row) => string | undefined;
}

/**
 * For `createRows`, where two rows may be alike:
 *
 *   createRows({
 *     ...keyedRows({ fetch: dishSales, contentOf: ({ name, price }) => `${name} ${price}` }),
 *     toRow: ({ row, key }) => ({ ...row, key }),
 *   })
 */
export function keyedRows<Row>({
  fetch,
  ...options
}: KeyOptions<Row> & Pick<PageOptions<Row, unknown>, 'fetch'>) {
  const withKeys = createRowKeys(options);
  return {
    async fetch(page: Parameters<typeof fetch>[0]): Promise<PageResult<{ row: Row; key: string }>> {
      const answer = await fetch(page);
      if (!answer.success) return answer;
      return { ...answer, data: withKeys(answer.data, { ...page, total: answer.total }) };
    },
    keyOf: ({ key }: { key: string }) => key,
  };
}

interface ReadPage {
  pageNo: number;
  /** How many rows the service knew of at that time. */
  total?: unknown;
}

/**
 * Keys for a list in which two rows may be alike, as two dishes of one name and price: each is numbered
 * and has its place, or its money would be missing from the sum that somebody adds up.
 *
 * When the list has grown since an earlier page, the same row may come once more: then it keeps its key,
 * and `readPages` passes it over.
 */
export function createRowKeys<Row>({ contentOf, idOf }: KeyOptions<Row>) {
  const pages: (Omit<ReadPage, 'pageNo'> & { contents: string[] })[] = [];

  return (rows: readonly Row[], { pageNo, total }: ReadPage) => {
    const contents = rows.map((row) => String(contentOf(row)));
    pages.length = Math.min(pages.length, pageNo - 1);
    // Some services give the same page for ever.
    const isRepeated = pages.some((page) => page.contents.join() === contents.join());
    const steady = isRepeated ? [] : pages.filter((page) => page.total === total);
    pages[pageNo - 1] = { total, contents };
    const before = steady.flatMap((page) => page.contents);
    return rows.map((row, index) => {
      const content = contents[index];
      const alike = [...before, ...contents.slice(0, index)].filter((other) => other === content);
      return { row, key: idOf?.(row) || `${content} ${alike.length + 1}` };
    });
  };
}
