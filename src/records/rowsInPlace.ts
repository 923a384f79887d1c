import { createStore, type StoreApi } from 'zustand/vanilla';

/** The rows of a list as they are drawn. */
export interface RowsInPlace<Row> {
  rows: readonly Row[];
  /** The keys of rows that have left the list since. They keep their places. */
  gone: ReadonlySet<string>;
  /** How many new rows are held back. */
  news: number;
  /** Goes up when the rows have moved by themselves. */
  moves: number;
  /** Goes up when the merchant wants to see the top of the list. */
  tops: number;
}

/** Who touched the phone so short a time ago is at work on what it shows. */
const AT_WORK_MS = 10_000;

let lastTouch = 0;

/** Called at every touch, wherever it lands. */
export function noteTouch(): void {
  lastTouch = Date.now();
}

/** Whoever puts the phone away is done: when they take it up again, they see the list as it is. */
export function endWork(): void {
  lastTouch = 0;
}

/** How long it is until whoever touched the phone last has rested; 0 when nobody is at work. */
export function untilRest(): number {
  const rested = Date.now() - lastTouch;
  // Somebody may have set the clock back meanwhile.
  return rested >= 0 && rested < AT_WORK_MS ? AT_WORK_MS - rested : 0;
}

/**
 * Works out what is drawn of a list. With `holds`, no row moves under the hand of somebody at work: the
 * rows shown keep their order, and take changes of their own content. New ones are held back, but for
 * those that come below and move nothing. After some quiet seconds, or when the merchant asks for it,
 * the list is shown as it is.
 */
export function createRowsInPlace<Row>(
  list: Pick<StoreApi<{ items: readonly Row[] }>, 'subscribe'>,
  keyOf: (row: Row) => string,
  holds: boolean,
) {
  const store = createStore<RowsInPlace<Row>>(() => ({
    rows: [],
    gone: NONE,
    news: 0,
    moves: 0,
    tops: 0,
  }));
  let latest: readonly Row[] = [];
  /** Since when the merchant has waited for what comes next. */
  let awaitedSince: number | undefined;
  let quiet: ReturnType<typeof setTimeout> | undefined;

  list.subscribe(({ items }) => {
    if (items === latest) return;
    latest = items;
    follow();
  });

  return {
    store,
    /** Shows the list as it is now. */
    showAll: show,
    showTop(): void {
      show();
      store.setState(({ tops }) => ({ tops: tops + 1 }));
    },
    /** What comes next is shown as it is, unless the merchant goes to work before. */
    awaitNext(): void {
      awaitedSince = Date.now();
      show();
    },
    /** The merchant is done with this row: it leaves at once. */
    letGo(key: string): void {
      store.setState(({ rows }) => ({ rows: rows.filter((row) => keyOf(row) !== key) }));
    },
  };

  function follow(): void {
    const isAwaited = awaitedSince !== undefined && lastTouch <= awaitedSince;
    awaitedSince = undefined;
    if (holds && !isAwaited && untilRest() > 0) {
      clearTimeout(quiet);
      if (hold()) quiet = setTimeout(follow, untilRest());
    } else {
      const { rows, moves } = store.getState();
      const haveMoved = latest.some(
        (row, index) => rows[index] && keyOf(rows[index]) !== keyOf(row),
      );
      show();
      if (holds && haveMoved) store.setState({ moves: moves + 1 });
    }
  }

  function show(): void {
    clearTimeout(quiet);
    store.setState({ rows: latest, gone: NONE, news: 0 });
  }

  /** Returns whether the list is now other than it is shown. */
  function hold(): boolean {
    const { rows } = store.getState();
    const shown = new Set(rows.map(keyOf));
    const byKey = new Map(latest.map((row) => [keyOf(row), row]));
    const end = latest.findLastIndex((row) => shown.has(keyOf(row))) + 1;
    const gone = new Set([...shown].filter((key) => !byKey.has(key)));
    const news = latest.slice(0, end).filter((row) => !shown.has(keyOf(row))).length;
    store.setState({
      rows: [...rows.map((row) => byKey.get(keyOf(row)) ?? row), ...latest.slice(end)],
      gone,
      news,
    });
    return gone.size > 0 || news > 0;
  }
}

const NONE: ReadonlySet<string> = new Set();
