import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ApiFailure } from '../net/answer';
import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { createLocalChanges } from './localChanges';
import { readAgain } from './readAgain';
import { type PageOptions, type RowReader, readPages } from './readPages';
import { createRowsInPlace, type RowsInPlace } from './rowsInPlace';

/** A list of rows as its store keeps it, and as `RowList` draws it. */
export interface RowsState<Row> {
  items: readonly Row[];
  /** How many the service knows of, where it says so. */
  total?: number;
  hasMore: boolean;
  /** What is on its way: the list anew, or more of it. */
  loading?: LoadKind;
  /** What failed last, and why. Its rows stay. */
  failed?: LoadKind;
  failure?: ApiFailure;
  /** The reason in words. */
  errorTitle?: string;
  /** The rows answer an earlier question; those of the new one are on their way. */
  isOutdated?: boolean;
}

type LoadKind = 'reset' | 'more';

export type RowsStore<Row> = StoreApi<RowsState<Row>> & {
  /** The rows as they are drawn, for a list that changes while somebody works on it. */
  inPlace: Pick<StoreApi<RowsInPlace<Row>>, 'getState' | 'getInitialState' | 'subscribe'>;
};

/** Who has read further down than this has the rows above brought up to date, not thousands of them. */
const MOST_AGAIN = 200;

/** Of a busy list, so many rows below those in sight are brought up to date with them. */
const NEAR_ROWS = 5;

/** How many rows a screen shows, until somebody scrolls. */
const FIRST_ROWS = 4;

/** A load without a sign of life for so long is overtaken by the next one. */
const SLOW_MS = 5000;

export interface RowsOptions<Row> {
  keyOf: (row: Row) => string;
  /** Which rows the list shows; without it, all. */
  isShown?: (row: Row) => boolean;
  /**
   * What a change alters in a row. The service's lists lag behind: one that still shows a changed row
   * as it was before does not undo the change.
   */
  versionOf?: (row: Row) => unknown;
  /** Others change the list, too, while somebody works on it: then no row moves under their hand. */
  isBusy?: boolean;
  /** What the merchant reads when a load fails without a reason: "评价加载失败". */
  failed?: string;
}

export type Rows<Row> = ReturnType<typeof createRowsFrom<Row>>;

/** A list that the service gives page by page. */
export function createRows<Source, Row>(options: PageOptions<Source, Row> & RowsOptions<Row>) {
  return createRowsFrom({ ...options, startOver: () => readPages(options) });
}

/**
 * A list that is read by a reader of its own. Rows stay until new ones come. Every fresh start has a
 * new reader, so an older page never lands in a newer list.
 */
export function createRowsFrom<Row>({
  startOver,
  keyOf,
  isShown = () => true,
  versionOf,
  isBusy = false,
  failed = '加载失败',
}: RowsOptions<Row> & {
  /** A reader at the top of the list, and how many rows it will read again at once. */
  startOver: (rowsAgain: number) => RowReader<Row>;
}) {
  const state: StoreApi<RowsState<Row>> = createStore(() => ({ items: [], hasMore: true }));
  const places = createRowsInPlace(state, keyOf, isBusy);
  const store: RowsStore<Row> = Object.assign(state, { inPlace: places.store });
  const local = createLocalChanges(keyOf, versionOf);
  const loads = createLatest();
  let reader: RowReader<Row> | undefined;
  /** Reads the list anew, and takes over when that is done. */
  let nextReader: RowReader<Row> | undefined;
  /** How many rows the reader has passed that the list doesn't show. */
  let hiddenRows = 0;
  /** How far down somebody has scrolled, in rows, and how far the rows are up to date. */
  let rowsSeen = FIRST_ROWS;
  let rowsUpToDate = Number.POSITIVE_INFINITY;
  let reloading: { isAskedAgain: boolean; done: Promise<void> } | undefined;
  let lastSign = 0;

  return {
    store,
    keyOf,
    /** Loads from the top, as for a merchant who pulls the list down. */
    refresh: () => load('reset'),
    reload,
    loadMore,
    retry,
    ask,
    see,
    /** Shows the rows that were held back while somebody was at work. */
    showNews: places.showAll,
    /** Called when one comes back to the list: it is shown as the next answer brings it. */
    awaitNews: places.awaitNext,
    /** Shows new rows, and the list goes to its top. */
    showTop: places.showTop,
    change,
    remove,
    clear,
  };

  /**
   * Brings the rows shown up to date at once, for whoever reads or works on them: the list never shrinks to
   * its first page. A busy list is asked for so often that only the rows near those in sight are read again;
   * `see` reads the others when somebody scrolls there. Asked for while it runs, it runs once more
   * afterwards, and whoever waits for it waits for both.
   */
  function reload(): Promise<void> {
    if (reloading && !isSlow()) {
      reloading.isAskedAgain = true;
      return reloading.done;
    }
    const { news } = places.store.getState();
    const mostAgain = isBusy ? Math.min(news + rowsSeen + NEAR_ROWS, MOST_AGAIN) : MOST_AGAIN;
    const loaded = load('reset', store.getState().items, mostAgain);
    const mine = { isAskedAgain: false, done: loaded.then(goOn) };
    reloading = mine;
    return mine.done;

    async function goOn(): Promise<void> {
      if (reloading !== mine) return;
      reloading = undefined;
      if (mine.isAskedAgain) await reload();
    }
  }

  /** Told how many rows there are down to the last one in sight. */
  function see(rows: number): void {
    rowsSeen = rows;
    if (rows <= rowsUpToDate || store.getState().loading) return;
    rowsUpToDate = Number.POSITIVE_INFINITY;
    void load('reset', store.getState().items);
  }

  /** Repeats the load that failed. */
  function retry(): Promise<void> {
    places.awaitNext();
    return store.getState().failed === 'more' ? load('more') : reload();
  }

  async function loadMore(): Promise<void> {
    const { items, hasMore, loading, failed: hasFailed } = store.getState();
    const isFree = !loading || isSlow();
    if (items.length > 0 && hasMore && isFree && !hasFailed) await load('more');
  }

  function isSlow(): boolean {
    return Date.now() - lastSign > SLOW_MS;
  }

  /**
   * Another question, as another month: its rows never stand under the label of the new one. Where
   * they may be seen until the answer comes, they are marked as outdated.
   */
  function ask({ keepsRows = false } = {}): Promise<void> {
    if (keepsRows) store.setState(({ items }) => ({ isOutdated: items.length > 0 }));
    else clear();
    return load('reset');
  }

  /** Puts a change over one row, until a fresh answer brings it. */
  function change(key: string, update: (row: Row) => Row): void {
    const { items } = store.getState();
    const before = items.find((row) => keyOf(row) === key);
    if (!before) return;
    local.change(before);
    tellReaders();
    const after = update(before);
    if (!isShown(after)) places.letGo(key);
    store.setState({ items: items.map((row) => (row === before ? after : row)).filter(isShown) });
  }

  /** The row is gone at the service, too. After the last one it is time to look for others. */
  function remove(key: string): void {
    local.remove(key);
    const { items, total, loading } = store.getState();
    const rest = items.filter((row) => keyOf(row) !== key);
    if (rest.length === items.length) return;
    tellReaders();
    places.letGo(key);
    store.setState({ items: rest, total: total && total - 1 });
    if (rest.length === 0 && !loading) void load('reset');
  }

  function tellReaders(): void {
    reader?.moveUp?.();
    if (nextReader !== reader) nextReader?.moveUp?.();
  }

  function clear(): void {
    loads.drop();
    reloading = undefined;
    reader = undefined;
    nextReader = undefined;
    rowsSeen = FIRST_ROWS;
    local.clear();
    places.awaitNext();
    store.setState(store.getInitialState(), true);
  }

  /**
   * Loads more, or the list from its top on. The rows to bring up to date stay until their news is there.
   * New ones above them come into sight with the first answer, whatever becomes of the others.
   */
  async function load(
    loading: LoadKind,
    again: readonly Row[] = [],
    mostAgain = MOST_AGAIN,
  ): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const isReset = loading === 'reset' || !reader;
    const cover = again.slice(0, mostAgain).map(keyOf);
    const from = isReset || !reader ? startOver(cover.length) : reader;
    const forgetWhatIsOver = isReset ? local.startOver() : undefined;
    nextReader = from;
    reloading = undefined;
    lastSign = Date.now();
    store.setState({ loading });

    const isWanted = () => isNewest() && isSameShop();
    const answer = await readAgain(from, {
      cover,
      keyOf,
      isShown,
      isRemoved: local.isRemoved,
      isWanted,
      onPart(found, hasNews) {
        if (isWanted()) lastSign = Date.now();
        if (hasNews) showAbove(found);
      },
    });
    if (!isWanted()) return;
    const { found, listed, hidden, isCovered, hasMore, total, failure } = answer;
    const errorTitle = failure && (failure.message.trim() || failed);
    const rows = found.filter((row) => !local.isRemoved(keyOf(row)));
    if (errorTitle && !isCovered) {
      if (again.length > 0 && meetsShown(rows)) showAbove(rows, { loading: undefined });
      else fail(loading, failure, errorTitle);
      return;
    }
    forgetWhatIsOver?.(listed);
    const stillListed = [...listed].filter(local.isRemoved).length;
    // The rows further down stay, unless the list has become so short, or so much longer, meanwhile.
    const staysBelow = again.length > cover.length && hasMore && meetsShown(rows);
    if (staysBelow) hiddenRows = Math.max(hidden, hiddenRows);
    else hiddenRows = isReset ? hidden : hiddenRows + hidden;
    const totalShown = total && total - stillListed - hiddenRows;
    if (staysBelow) {
      rowsUpToDate = cover.length;
      // Whether more have come below is found out there.
      showAbove(rows, { total: totalShown, hasMore, loading: undefined, failed: undefined });
      return;
    }
    if (isReset) rowsUpToDate = Number.POSITIVE_INFINITY;
    reader = from;
    if (isReset && again.length === 0) places.awaitNext();
    store.setState(
      {
        items: isReset ? rows.map(withChange) : withNew(store.getState().items, rows),
        total: totalShown,
        hasMore,
        ...(errorTitle && { failed: 'more', failure, errorTitle }),
      },
      true,
    );
  }

  function meetsShown(rows: readonly Row[]): boolean {
    const keys = new Set(rows.map(keyOf));
    return store.getState().items.some((row) => keys.has(keyOf(row)));
  }

  /** Puts rows in place of those that they reach down to. What lies below stays. */
  function showAbove(rows: readonly Row[], state: Partial<RowsState<Row>> = {}): void {
    const keys = new Set(rows.map(keyOf));
    const { items } = store.getState();
    const reached = items.findLastIndex((row) => keys.has(keyOf(row)));
    const below = items.slice(reached + 1);
    store.setState({ ...state, items: [...rows.map(withChange), ...below] });
  }

  function fail(loading: LoadKind, failure: ApiFailure | undefined, errorTitle: string): void {
    const { items, isOutdated } = store.getState();
    if (isOutdated) places.awaitNext();
    store.setState({
      items: isOutdated ? [] : items,
      isOutdated: undefined,
      loading: undefined,
      failed: loading,
      failure,
      errorTitle,
    });
  }

  function withChange(row: Row): Row {
    if (!local.isOutdated(row)) return row;
    const key = keyOf(row);
    return store.getState().items.find((shown) => keyOf(shown) === key) ?? row;
  }

  function withNew(shown: readonly Row[], found: readonly Row[]): readonly Row[] {
    const known = new Set(shown.map(keyOf));
    return [...shown, ...found.filter((row) => !known.has(keyOf(row)))];
  }
}
