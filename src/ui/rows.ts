import { createStore, type StoreApi } from 'zustand/vanilla';
import type { PageResult } from '../api/outcome';
import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { toNumber } from '../util/numbers';

/** A list of rows as its store keeps it, and as `RowList` draws it. */
export interface RowsState<Row> {
  items: readonly Row[];
  /** How many the service knows of, where it says so. */
  total?: number;
  hasMore: boolean;
  /** What is on its way: the list anew, or more of it. */
  loading?: Load;
  /** What failed last, and why. Its rows stay. */
  failed?: Load;
  errorTitle?: string;
  /** The rows answer an earlier question; those of the new one are on their way. */
  isOutdated?: boolean;
}

type Load = 'reset' | 'more';

interface RowsOptions<Source, Row> {
  /** Asks for a page; the answer may leave out the total. */
  fetch: (page: { pageNo: number; pageSize: number }) => Promise<PageResult<Source>>;
  toRow: (source: Source, index: number) => Row;
  keyOf: (row: Row) => string;
  pageSize?: number;
  /** What the merchant reads when a load fails without a reason: "评价加载失败". */
  failed?: string;
}

export type Rows<Row> = ReturnType<typeof createRows<never, Row>>;

/**
 * A list that the service gives page by page. Rows stay until new ones come. Every fresh start
 * numbers the list anew, so that an older page never lands in a newer list, and a page that failed
 * is asked for again, not skipped.
 */
export function createRows<Source, Row>({
  fetch,
  toRow,
  keyOf,
  pageSize = 20,
  failed = '加载失败',
}: RowsOptions<Source, Row>) {
  const store: StoreApi<RowsState<Row>> = createStore(() => ({ items: [], hasMore: true }));
  const loads = createLatest();
  /** How many rows of the service's list were read so far, those that are gone since not counted. */
  let reached = 0;

  return {
    store,
    /** Loads from the top; the rows shown stay until the new ones come. */
    refresh: () => load('reset'),
    loadMore,
    /** Repeats the load that failed. */
    retry: () => load(store.getState().failed ?? 'reset'),
    ask,
    change,
    remove,
    clear,
  };

  async function loadMore(): Promise<void> {
    const { items, hasMore, loading, failed: hasFailed } = store.getState();
    if (items.length > 0 && hasMore && !loading && !hasFailed) await load('more');
  }

  /** Another question, as another month: its rows never stand under the label of the new one. */
  function ask(): Promise<void> {
    clear();
    return load('reset');
  }

  /** Puts a change over one row, until a fresh answer brings it. */
  function change(key: string, update: (row: Row) => Row): void {
    const { items } = store.getState();
    store.setState({ items: items.map((row) => (keyOf(row) === key ? update(row) : row)) });
  }

  /** The row is gone at the service, too: the rows behind it moved up. */
  function remove(key: string): void {
    const { items, total } = store.getState();
    const rest = items.filter((row) => keyOf(row) !== key);
    if (rest.length === items.length) return;
    reached -= 1;
    store.setState({ items: rest, total: total && total - 1 });
  }

  function clear(): void {
    loads.drop();
    reached = 0;
    store.setState(store.getInitialState(), true);
  }

  async function load(loading: Load, isSecondTry = false): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const pageNo = loading === 'reset' ? 1 : Math.floor(reached / pageSize) + 1;
    store.setState({ loading });
    const answer = await fetch({ pageNo, pageSize });
    if (!isNewest() || !isSameShop()) return;
    if (!answer.success) {
      const errorTitle = answer.message.trim() || failed;
      store.setState({ loading: undefined, failed: loading, errorTitle });
      return;
    }

    const shown = loading === 'reset' ? [] : store.getState().items;
    const total = toNumber(answer.total);
    const isFull = answer.data.length >= pageSize;
    reached = (pageNo - 1) * pageSize + answer.data.length;
    const items = withNew(
      shown,
      answer.data.map((source, index) => toRow(source, shown.length + index)),
    );
    // So many new rows at the top can push a whole page of known ones here: the next page tells.
    const isKnownPage = loading === 'more' && items.length === shown.length;
    const hasMore = answer.data.length > 0 && (total === undefined ? isFull : reached < total);
    store.setState({ items, total, hasMore: hasMore && !(isKnownPage && isSecondTry) }, true);
    if (isKnownPage && hasMore && !isSecondTry) await load('more', true);
  }

  /** New rows push the pages on, so a page can begin with rows that are shown already. */
  function withNew(shown: readonly Row[], found: readonly Row[]): readonly Row[] {
    const known = new Set(shown.map(keyOf));
    const further = found.filter((row) => {
      const isNew = !known.has(keyOf(row));
      known.add(keyOf(row));
      return isNew;
    });
    return [...shown, ...further];
  }
}
