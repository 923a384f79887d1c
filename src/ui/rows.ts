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
  /** What is on its way: the list anew, all that is shown of it again, or more of it. */
  loading?: Load;
  /** What failed last, and why. Its rows stay. */
  failed?: Load;
  errorTitle?: string;
  /** The rows answer an earlier question; those of the new one are on their way. */
  isOutdated?: boolean;
}

type Load = 'reset' | 'renew' | 'more';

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
  /** Asked for while another load was under way: their turn comes after it. */
  const waiting = new Set<Load>();
  /** Removed while a load was under way, whose answer may still hold them. */
  const gone = new Set<string>();

  return {
    store,
    /** Loads from the top; the rows shown stay until the new ones come. */
    refresh: () => load('reset'),
    renew,
    loadMore,
    /** Repeats the load that failed. */
    retry: () => load(store.getState().failed ?? 'reset'),
    ask,
    change,
    remove,
    clear,
  };

  /** Brings all rows shown up to date at once, so that a list read far down does not shrink. */
  async function renew(): Promise<void> {
    if (store.getState().loading) waiting.add('renew');
    else await load('renew');
  }

  async function loadMore(): Promise<void> {
    const { items, hasMore, loading, failed: lastFailed } = store.getState();
    if (items.length === 0 || !hasMore || lastFailed === 'more') return;
    if (loading === 'renew') waiting.add('more');
    if (loading) return;
    // Further rows would hide that those shown are out of date.
    if (lastFailed) waiting.add('more');
    await load(lastFailed ? 'renew' : 'more');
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
    gone.add(key);
    if (rest.length === items.length) return;
    reached -= 1;
    store.setState({ items: rest, total: total && total - 1 });
  }

  function clear(): void {
    loads.drop();
    waiting.clear();
    reached = 0;
    store.setState(store.getInitialState(), true);
  }

  async function load(loading: Load, isSecondTry = false): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const pageNo = loading === 'more' ? Math.floor(reached / pageSize) + 1 : 1;
    const pages = loading === 'renew' ? Math.max(1, Math.ceil(reached / pageSize)) : 1;
    gone.clear();
    store.setState({ loading });
    const answer = await fetchPages(pageNo, pages);
    if (!isNewest() || !isSameShop()) return;
    if (!answer.success) {
      const errorTitle = answer.message.trim() || failed;
      store.setState({ loading: undefined, failed: loading, errorTitle });
      waiting.delete('more');
      return loadWaiting();
    }

    const shown = loading === 'more' ? store.getState().items : [];
    const rows = answer.data.map((source, index) => toRow(source, shown.length + index));
    const found = rows.filter((row) => !gone.has(keyOf(row)));
    const total = toNumber(answer.total);
    const isFull = rows.length >= pages * pageSize;
    reached = (pageNo - 1) * pageSize + found.length;
    const items = withNew(shown, found);
    // So many new rows at the top can push a whole page of known ones here: the next page tells.
    const isKnownPage = loading === 'more' && items.length === shown.length;
    const stillThere = total && total - (rows.length - found.length);
    const hasMore = rows.length > 0 && (stillThere === undefined ? isFull : reached < stillThere);
    store.setState(
      { items, total: stillThere, hasMore: hasMore && !(isKnownPage && isSecondTry) },
      true,
    );
    if (isKnownPage && hasMore && !isSecondTry) await load('more', true);
    else await loadWaiting();
  }

  async function loadWaiting(): Promise<void> {
    const next = (['renew', 'more'] as const).find((each) => waiting.delete(each));
    if (next === 'renew') await renew();
    else if (next) await loadMore();
  }

  /** Some pages in a row, as one answer. */
  async function fetchPages(first: number, count: number): Promise<PageResult<Source>> {
    const answers = await Promise.all(
      Array.from({ length: count }, (_, index) => fetch({ pageNo: first + index, pageSize })),
    );
    const data: Source[] = [];
    let total: unknown;
    for (const answer of answers) {
      if (!answer.success) return answer;
      data.push(...answer.data);
      total = answer.total;
    }
    return { success: true, data, total };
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
