import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { readAgain } from './readAgain';
import { type PageOptions, type RowReader, readPages } from './readPages';
import { createRowsAgain } from './rowsAgain';
import { createShownRows, type LoadKind, type ShownRowsOptions } from './shownRows';

/** A load without a sign of life for so long is overtaken by the next one. */
const SLOW_MS = 5000;

export interface RowsOptions<Row> extends ShownRowsOptions<Row> {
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
  failed = '加载失败',
  ...options
}: RowsOptions<Row> & {
  /** A reader at the top of the list, and how many rows it will read again at once. */
  startOver: (rowsAgain: number) => RowReader<Row>;
}) {
  const { keyOf, isBusy = false, follows } = options;
  const shown = createShownRows(options);
  const { store, places } = shown;
  const again = createRowsAgain(isBusy);
  const loads = createLatest();
  let reader: RowReader<Row> | undefined;
  /** Reads the list anew, and takes over when that is done. */
  let nextReader: RowReader<Row> | undefined;
  /** The keys of all that the service lists down to where the reader stands, also of what is not shown. */
  let passed: ReadonlySet<string> = new Set();
  let reloading:
    | { isNewest: () => boolean; isAskedAgain: boolean; done: Promise<void> }
    | undefined;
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
    isBusy,
    followChanges,
    standAtTop: places.standAtTop,
    clearGone: places.clearGone,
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
   * its first page. Asked for while it runs, it runs once more afterwards, and whoever waits for it waits
   * for both.
   */
  function reload(): Promise<void> {
    if (reloading?.isNewest() && !isSlow()) {
      reloading.isAskedAgain = true;
      return reloading.done;
    }
    const loaded = load('reset', again.nearSight(places.store.getState().news));
    const mine = { isNewest: loads.watch(), isAskedAgain: false, done: loaded.then(goOn) };
    reloading = mine;
    return mine.done;

    async function goOn(): Promise<void> {
      if (!mine.isNewest()) return;
      reloading = undefined;
      if (mine.isAskedAgain) await reload();
    }
  }

  /** Told how many rows there are down to the last one in sight: those that are out of date are read again. */
  function see(rows: number): void {
    if (!again.see(rows) || store.getState().loading) return;
    // Once, also where it fails: one scrolls on.
    again.noteRead();
    void load('reset', again.most);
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
    if (shown.change(key, update)) tellReaders();
  }

  /** The row is gone at the service, too. After the last one it is time to look for others. */
  function remove(key: string): void {
    if (!shown.remove(key)) return;
    tellReaders();
    if (store.getState().items.length === 0) void load('reset');
  }

  /** While the list is drawn, it hears what was done with its rows elsewhere. The returned function ends that. */
  function followChanges(): () => void {
    lookAgain();
    return follows?.listen(lookAgain) ?? (() => {});
  }

  function lookAgain(): void {
    const changed = shown.lookAgain();
    for (let row = 0; row < changed; row += 1) tellReaders();
    if (changed > 0 && store.getState().items.length === 0) void load('reset');
  }

  function tellReaders(): void {
    reader?.moveUp?.();
    if (nextReader !== reader) nextReader?.moveUp?.();
  }

  function clear(): void {
    loads.drop();
    reader = undefined;
    nextReader = undefined;
    again.clear();
    shown.clear();
  }

  /**
   * Loads more, or the list from its top on. So many of its rows are brought up to date, and stay until
   * their news is there. New ones above them come into sight with the first answer, whatever becomes of
   * the others.
   */
  async function load(loading: LoadKind, rowsAgain = 0): Promise<void> {
    await read(loading, rowsAgain);
    // Something may have been done while the answers were on their way.
    lookAgain();
  }

  async function read(loading: LoadKind, rowsAgain: number): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const isReset = loading === 'reset' || !reader;
    const { items } = store.getState();
    const cover = items.slice(0, rowsAgain).map(keyOf);
    const from = isReset || !reader ? startOver(cover.length) : reader;
    const forgetWhatIsOver = isReset ? shown.startOver() : undefined;
    nextReader = from;
    lastSign = Date.now();
    store.setState({ loading, isQuiet: rowsAgain > 0 });

    const isWanted = () => isNewest() && isSameShop();
    const answer = await readAgain(from, {
      cover,
      keyOf,
      newest: shown.newest,
      isShown: shown.isShown,
      isRemoved: shown.isRemoved,
      isWanted,
      onPart(found, hasNews) {
        lastSign = Date.now();
        if (hasNews) shown.showAbove(found);
      },
    });
    if (!isWanted()) return;
    const { found, listed, isCovered, hasMore, total, failure } = answer;
    const errorTitle = failure && (failure.message.trim() || failed);
    const rows = found.filter((row) => !shown.isRemoved(keyOf(row)));
    if (errorTitle && !isCovered) {
      if (cover.length > 0 && shown.meets(rows)) shown.showAbove(rows, { loading: undefined });
      else shown.fail(loading, failure, errorTitle);
      return;
    }
    forgetWhatIsOver?.(listed);
    // The rows further down stay, unless the list has become so short, or so much longer, meanwhile.
    const hasBelow = cover.length > 0 && items.length > cover.length;
    const staysBelow = hasBelow && hasMore && shown.meets(rows);
    const before = [...passed];
    const below = before.slice(before.findLastIndex((key) => listed.has(key)) + 1);
    passed = new Set([...(isReset ? [] : before), ...listed, ...(staysBelow ? below : [])]);
    shown.noteUnread(total && total - passed.size);
    if (staysBelow) {
      again.noteRead(cover.length);
      // Whether more have come below is found out there.
      shown.showAbove(rows, { hasMore, loading: undefined, failed: undefined });
      return;
    }
    reader = from;
    const rest = { hasMore, ...(errorTitle && { failed: 'more' as const, failure, errorTitle }) };
    if (!isReset) {
      shown.showBelow(rows, rest);
      return;
    }
    again.noteRead();
    if (cover.length === 0) places.awaitNext();
    shown.showAll(rows, rest);
  }
}
