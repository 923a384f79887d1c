import type { PageResult } from '../api/outcome';
import type { ApiFailure } from '../net/answer';
import { toNumber } from '../util/numbers';

/** Reads a list of the service from its top on, part by part. */
export interface RowReader<Row> {
  /**
   * The next rows. What failed is asked for again the next time. An answer that is no longer
   * `isWanted` needs no further requests.
   */
  next: (isWanted: () => boolean) => Promise<RowsPart<Row>>;
  /** A row read before may have left the service's list: then those behind it have moved up. */
  moveUp?: () => void;
}

export interface RowsPart<Row> {
  rows: readonly Row[];
  hasMore: boolean;
  total?: number;
  /** Why the rows end here. */
  failure?: ApiFailure;
}

export interface PageOptions<Source, Row> {
  /**
   * Asks for a page; the answer may leave out the total. Once the first page has come, its first row
   * goes along: some services hold their later pages to it.
   */
  fetch: (
    page: { pageNo: number; pageSize: number },
    first?: Source,
  ) => Promise<PageResult<Source>>;
  toRow: (source: Source, index: number) => Row;
  keyOf: (row: Row) => string;
  pageSize?: number;
}

/**
 * Reads several lists as one, each after the end of the one before. The first rows of all are asked
 * for at once: so it is known from the start how many there are.
 */
export function readInTurn<Row>(readers: readonly RowReader<Row>[]): RowReader<Row> {
  const firstParts = new Map<RowReader<Row>, RowsPart<Row>>();
  const totals = new Map<RowReader<Row>, number | undefined>();
  const rest = [...readers];

  return {
    async next(isWanted) {
      const isFirst = totals.size === 0;
      if (isFirst) await Promise.all(readers.map((reader) => readFirst(reader, isWanted)));
      const rows: Row[] = [];
      for (;;) {
        const [reader] = rest;
        if (!reader) return { rows, hasMore: false };
        const first = firstParts.get(reader);
        const part = first ?? (await reader.next(isWanted));
        firstParts.delete(reader);
        rows.push(...part.rows);
        // More may have come below its end since.
        if (first && !isFirst && !first.failure) continue;
        if (!part.failure) totals.set(reader, part.total);
        // The last one is kept: more may come below its end.
        if (part.hasMore || rest.length === 1) return { ...part, rows, total: sumOfTotals() };
        rest.shift();
      }
    },
    moveUp() {
      for (const reader of rest) reader.moveUp?.();
    },
  };

  async function readFirst(reader: RowReader<Row>, isWanted: () => boolean): Promise<void> {
    const part = await reader.next(isWanted);
    totals.set(reader, part.total);
    firstParts.set(reader, part);
  }

  function sumOfTotals(): number | undefined {
    let sum = 0;
    for (const reader of readers) sum += totals.get(reader) ?? Number.NaN;
    return Number.isNaN(sum) ? undefined : sum;
  }
}

/** A list that changes with every request is read on all the same. */
const MOST_LOOKS_BACK = 5;

/**
 * Reads a list by page numbers while it moves: new rows push the pages on, and rows that leave draw
 * them back. So what counts is the place reached in the service's list, not the number of the last
 * page, and rows that are known already are passed over.
 */
export function readPages<Source, Row>({
  fetch,
  toRow,
  keyOf,
  pageSize = 20,
}: PageOptions<Source, Row>): RowReader<Row> {
  const known = new Set<string>();
  /** How many rows of the service's list were read, those that may be gone since not counted. */
  let reached = 0;
  /** Counts the rows that left, as an order that was finished while the next page was on its way. */
  let left = 0;
  let total: number | undefined;
  let first: Source | undefined;

  return {
    next,
    moveUp() {
      left += 1;
      reached = Math.max(0, reached - 1);
      total = total && total - 1;
    },
  };

  async function next(isWanted: () => boolean): Promise<RowsPart<Row>> {
    let repeated = 0;
    let looksBack = 0;
    for (;;) {
      const leftBefore = left;
      const pageNo = Math.floor(reached / pageSize) + 1;
      const answer = await fetch({ pageNo, pageSize }, first);
      if (!isWanted()) return { rows: [], hasMore: true };
      if (!answer.success) return { rows: [], hasMore: true, failure: answer };

      const { data } = answer;
      const page = data.map((source, index) => toRow(source, known.size + index));
      const totalNow = toNumber(answer.total);
      // Others work on the list, too. When it has changed, a page without a known row may have
      // skipped some: the page before it is read again first.
      const isNext =
        looksBack > MOST_LOOKS_BACK ||
        pageNo === 1 ||
        totalNow === undefined ||
        totalNow === total ||
        page.some((row) => known.has(keyOf(row)));
      if (!isNext) {
        looksBack += 1;
        reached = (pageNo - 2) * pageSize;
        continue;
      }

      first ??= data[0];
      total = totalNow;
      // Nobody knows whether the page came before or after a row left meanwhile: the place stays,
      // and the page is asked for again.
      const isSteady = left === leftBefore;
      if (isSteady) reached = (pageNo - 1) * pageSize + data.length;
      const rows = page.filter(isNew);
      const isFull = data.length >= pageSize;
      const isEnd = data.length === 0 || (!isFull && (total === undefined || reached >= total));
      const hasMore = !isSteady || !isEnd;
      if (rows.length > 0 || !hasMore) return { rows, hasMore, total };

      // A list can't repeat more rows than there are: this service gives the same page for ever.
      if (looksBack === 0) repeated += data.length;
      if (repeated > known.size) return { rows, hasMore: false, total };
    }
  }

  /** Whether a row comes for the first time. */
  function isNew(row: Row): boolean {
    const key = keyOf(row);
    return !known.has(key) && known.add(key).size > 0;
  }
}
