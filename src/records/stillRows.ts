import { createStore, type StoreApi } from 'zustand/vanilla';
import { createRest, hasJustCome, hasRestedSince, untilRest } from './atWork';

/** The rows of a list as they are drawn: kept still while somebody is at work on them. */
export interface StillRows<Row> {
  rows: readonly Row[];
  /** The keys of rows that have left the list since. They keep their places. */
  gone: ReadonlySet<string>;
  /** How many new rows are held back. */
  news: number;
  /** Counts how often rows have moved by themselves, as when new orders came above them: then taps wait a moment. */
  moves: number;
  /** How many new rows the last move has brought to the top. */
  arrived: number;
  /** Counts how often the list was sent to its top, as by a press on "3 个新订单": each time it scrolls there. */
  jumpsToTop: number;
}

/**
 * Works out what is drawn of a list. Where it is shared with others, no row moves under the hand of somebody at work: the
 * rows shown keep their order, and take changes of their own content. New ones are held back and counted,
 * but for those that come below and move nothing. They come into sight after some quiet seconds if the list
 * stands at its top, or when the merchant goes there.
 */
export function createStillRows<Row>(
  list: Pick<StoreApi<{ items: readonly Row[] }>, 'subscribe'>,
  keyOf: (row: Row) => string,
  isShared: boolean,
) {
  const store = createStore<StillRows<Row>>(() => ({
    rows: [],
    gone: NONE,
    news: 0,
    moves: 0,
    arrived: 0,
    jumpsToTop: 0,
  }));
  let latest: readonly Row[] = [];
  /** Since when the merchant has waited for what comes next. */
  let awaitedSince: number | undefined;
  let isAtTop = true;
  const rest = createRest();

  list.subscribe(({ items }) => {
    if (items === latest) return;
    latest = items;
    follow();
  });

  return {
    store,
    showTop,
    /** Told whether the top of the list is in sight: who comes there sees what is new. */
    standAtTop(isThere: boolean): void {
      if (isThere === isAtTop) return;
      isAtTop = isThere;
      if (isAtTop) settle();
    },
    /** Takes away what has left the list. */
    clearGone: settle,
    /** What comes next is shown as it is, unless the merchant goes to work before. */
    awaitNext(): void {
      awaitedSince = Date.now();
      settle();
    },
    /** The merchant is done with these rows: they leave at once. */
    letGo(isLeaving: (row: Row) => boolean): void {
      store.setState(({ rows }) => ({ rows: rows.filter((row) => !isLeaving(row)) }));
    },
  };

  function follow(): void {
    const isAwaited = awaitedSince !== undefined && hasRestedSince(awaitedSince);
    awaitedSince = undefined;
    if (isShared && !isAwaited && untilRest() > 0) hold();
    else settle();
  }

  /** Somebody is at work: every row stays where it is. */
  function hold(): void {
    const { rows } = store.getState();
    const { news, below } = compare();
    const byKey = new Map(latest.map((row) => [keyOf(row), row]));
    const gone = new Set(rows.map(keyOf).filter((key) => !byKey.has(key)));
    const held = [...rows.map((row) => byKey.get(keyOf(row)) ?? row), ...below];
    show(held, news.size, gone);
    if (news.size > 0 || held.some((row, index) => row !== latest[index])) rest.wait(settle);
  }

  /** Nobody is: the list is shown as it is, but for new rows above what one has scrolled to. */
  function settle(): void {
    rest.stop();
    const { news } = compare();
    if (!isShared || isAtTop) show(latest);
    else if (news.size === latest.length) showTop();
    else
      show(
        latest.filter((row) => !news.has(row)),
        news.size,
      );
  }

  function showTop(): void {
    isAtTop = true;
    settle();
    store.setState(({ jumpsToTop }) => ({ jumpsToTop: jumpsToTop + 1 }));
  }

  function show(rows: readonly Row[], news = 0, gone = NONE): void {
    const { rows: before, moves } = store.getState();
    const haveMoved =
      isShared &&
      !hasJustCome() &&
      rows.some((row, index) => before[index] && keyOf(before[index]) !== keyOf(row));
    store.setState({ rows, news, gone, ...(haveMoved && { moves: moves + 1, arrived: above() }) });

    function above(): number {
      const known = new Set(before.map(keyOf));
      return rows.findIndex((row) => known.has(keyOf(row)));
    }
  }

  /** The new rows that would push others, and those that come below and push none. */
  function compare() {
    const shown = new Set(store.getState().rows.map(keyOf));
    const isNew = (row: Row) => !shown.has(keyOf(row));
    const last = latest.findLastIndex((row) => !isNew(row));
    const end = last < 0 && shown.size > 0 ? latest.length : last + 1;
    return { news: new Set(latest.slice(0, end).filter(isNew)), below: latest.slice(end) };
  }
}

const NONE: ReadonlySet<string> = new Set();
