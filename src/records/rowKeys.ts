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
export function createRowKeys<Row>(idOf: (row: Row) => unknown) {
  const pages: (Omit<ReadPage, 'pageNo'> & { ids: string[] })[] = [];

  return (rows: readonly Row[], { pageNo, total }: ReadPage) => {
    const ids = rows.map((row) => String(idOf(row)));
    pages.length = Math.min(pages.length, pageNo - 1);
    // Some services give the same page for ever.
    const isRepeated = pages.some((page) => page.ids.join() === ids.join());
    const steady = isRepeated ? [] : pages.filter((page) => page.total === total);
    pages[pageNo - 1] = { total, ids };
    const before = steady.flatMap((page) => page.ids);
    return rows.map((row, index) => {
      const id = ids[index];
      const alike = [...before, ...ids.slice(0, index)].filter((other) => other === id);
      return { row, key: `${id} ${alike.length + 1}` };
    });
  };
}
