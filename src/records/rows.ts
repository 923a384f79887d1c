import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { createKnownRows, type KnownRowsOptions, type LoadKind } from './knownRows';
import { readOn } from './readOn';
import { type PageOptions, type RowReader, readPages } from './readPages';
import { createReload } from './reload';

/** A load without a sign of life for so long is overtaken by the next one. */
const SLOW_MS = 5000;

export interface RowsOptions<Row> extends KnownRowsOptions<Row> {
  /** What the merchant reads when a load fails without a reason: "评价加载失败". */
  failed?: string;
}

export type Rows<Row> = ReturnType<typeof createRowsFrom<Row>>;

/** A list that the service gives page by page. */
export function createRows<Source, Row>(options: PageOptions<Source, Row> & RowsOptions<Row>) {
  return createRowsFrom({ ...options, startOver: () => readPages(options) });
}

/**
 * A list that is read by a reader of its own. Rows stay until new ones come. Every load from the top has a
 * new reader, so an older page never lands in a newer list.
 */
export function createRowsFrom<Row>({
  startOver,
  failed = '加载失败',
  ...options
}: RowsOptions<Row> & {
  /** A reader at the top of the list. A reload reads down to so many rows at once; any other load, to 0. */
  startOver: (depth: number) => RowReader<Row>;
}) {
  const { keyOf, isShared = false, follows } = options;
  const known = createKnownRows(options);
  const { store, still } = known;
  const loads = createLatest();
  const reloads = createReload({
    isShared,
    countNews: () => still.store.getState().news,
    read: (rows) => load('top', rows),
    watch() {
      const isNewest = loads.watch();
      return () => isNewest() && !isSlow();
    },
  });
  let reader: RowReader<Row> | undefined;
  /** Reads the list from its top, and takes over when that is done. */
  let nextReader: RowReader<Row> | undefined;
  let lastSign = 0;

  return {
    store,
    keyOf,
    isShared,

    // Reads the list.
    /** As for a merchant who pulls it down: it begins anew with its first page. */
    loadFromTop: () => load('top'),
    loadMore,
    reload: reloads.reload,
    ask,
    retry,

    // Brings it up to what is known without a question.
    change,
    remove,
    followChanges,
    clear,

    // Hears what one does with it as it is drawn, and keeps it still meanwhile.
    noteInSight,
    standAtTop: still.standAtTop,
    clearGone: still.clearGone,
    /** Called when one comes back to the list: it is shown as the next answer brings it. */
    awaitNext: still.awaitNext,
    /** Shows new rows, and the list goes to its top. */
    showTop: still.showTop,
  };

  /** Told how many rows there are down to the last one in sight: where they are out of date, they are reloaded. */
  function noteInSight(rows: number): void {
    if (reloads.noteInSight(rows) && !store.getState().loading) reloads.reloadAll();
  }

  /** Repeats the load that failed. */
  function retry(): Promise<void> {
    still.awaitNext();
    return store.getState().failed === 'more' ? load('more') : reloads.reload();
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
    return load('top');
  }

  /** Puts a change over one row, until a fresh answer brings it. */
  function change(key: string, update: (row: Row) => Row): void {
    if (known.change(key, update)) tellReaders();
  }

  /** The row is gone at the service, too. After the last one it is time to look for others. */
  function remove(key: string): void {
    if (!known.remove(key)) return;
    tellReaders();
    if (store.getState().items.length === 0) void load('top');
  }

  /** While the list is drawn, it hears what was done with its rows elsewhere. The returned function ends that. */
  function followChanges(): () => void {
    applyNewest();
    return follows?.listen(applyNewest) ?? (() => {});
  }

  function applyNewest(): void {
    const changed = known.applyNewest();
    for (let row = 0; row < changed; row += 1) tellReaders();
    if (changed > 0 && store.getState().items.length === 0) void load('top');
  }

  function tellReaders(): void {
    reader?.moveUp?.();
    if (nextReader !== reader) nextReader?.moveUp?.();
  }

  function clear(): void {
    loads.drop();
    reader = undefined;
    nextReader = undefined;
    reloads.clear();
    known.clear();
  }

  /**
   * Loads more, or the list from its top on. A reload reads so many of the rows shown again: of 60 rows perhaps the
   * 12 down to those in sight. New ones above them come into sight with the first answer, whatever becomes of the
   * others, and the 48 further down stay.
   */
  async function load(loading: LoadKind, toRefresh = 0): Promise<void> {
    await read(loading, toRefresh);
    // Something may have been done while the answers were on their way.
    applyNewest();
  }

  async function read(loading: LoadKind, toRefresh: number): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const isWanted = () => isNewest() && isSameShop();
    const { items } = store.getState();
    const old = items.slice(0, toRefresh).map(keyOf);
    const isFromTop = loading === 'top' || !reader;
    const from = isFromTop || !reader ? startOver(old.length) : reader;
    const forgetWhatIsOver = isFromTop ? known.startOver() : undefined;
    nextReader = from;
    lastSign = Date.now();
    store.setState({ loading, isQuiet: toRefresh > 0 });

    const answer = await readOn(from, {
      old,
      keyOf,
      newest: known.newest,
      belongs: known.belongs,
      isRemoved: known.isRemoved,
      isWanted,
      onPart(found, hasNews) {
        lastSign = Date.now();
        if (hasNews) known.showAbove(found);
      },
    });
    if (!isWanted()) return;
    const { found, listed, isEnough, hasMore, total } = answer;
    const failure = answer.failure && {
      ...answer.failure,
      message: answer.failure.message.trim() || failed,
    };
    const rows = found.filter((row) => !known.isRemoved(keyOf(row)));
    const joinsOld = old.length > 0 && known.meets(rows);
    if (failure && !isEnough) {
      if (joinsOld) known.showAbove(rows, { loading: undefined });
      else known.fail(loading, failure);
      return;
    }

    forgetWhatIsOver?.(listed);
    // Those further down stay, unless the list has become so short, or so much longer, that nothing leads to them.
    const staysBelow = joinsOld && hasMore && items.length > old.length;
    known.noteListed(listed, { isFromTop, staysBelow, hasMore, total });
    if (staysBelow) {
      reloads.noteRead(old.length);
      // Whether more have come below is found out there.
      known.showAbove(rows, {
        hasMore,
        loading: undefined,
        failed: undefined,
        failure: undefined,
      });
      return;
    }
    reader = from;
    const rest = { hasMore, ...(failure && { failed: 'more' as const, failure }) };
    if (!isFromTop) {
      known.showBelow(rows, rest);
      return;
    }
    reloads.noteRead();
    if (old.length === 0) still.awaitNext();
    known.showAll(rows, rest);
  }
}
