import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ApiFailure } from '../net/answer';
import type { AppEvent } from '../platform/eventBus';
import { createLocalChanges } from './localChanges';
import { createStillRows, type StillRows } from './stillRows';

/** A list of rows as its store keeps it, and as `RowList` draws it. */
export interface RowsState<Row> {
  items: readonly Row[];
  /** How many the service knows of, where it says so. */
  total?: number;
  hasMore: boolean;
  /** What is on its way: the list anew, or more of it. */
  loading?: LoadKind;
  /** Nobody asked for it: the list looks for itself. */
  isQuiet?: boolean;
  /** What failed last, and why, in words for the merchant. Its rows stay. */
  failed?: LoadKind;
  failure?: ApiFailure;
  /** The rows answer an earlier question; those of the new one are on their way. */
  isOutdated?: boolean;
}

export type LoadKind = 'top' | 'more';

/** Whether somebody waits for rows. Where some are known, a list looks for news without a word. */
export function isAwaited({ hasMore, loading, isQuiet, failed }: RowsState<unknown>): boolean {
  return (loading !== undefined && (!isQuiet || failed !== undefined)) || (hasMore && !failed);
}

export type RowsStore<Row> = StoreApi<RowsState<Row>> & {
  /** The rows as they are drawn, for a list that changes while somebody works on it. */
  still: Pick<StoreApi<StillRows<Row>>, 'getState' | 'getInitialState' | 'subscribe'>;
};

export interface KnownRowsOptions<Row> {
  keyOf: (row: Row) => string;
  /** Which rows belong to the list; without it, all. */
  belongs?: (row: Row) => boolean;
  /**
   * What `change` alters in a row, as what is unread in a chat. While an answer still shows the row as it was
   * before, it is out of date, and does not undo the change; any other answer counts.
   */
  versionOf?: (row: Row) => unknown;
  /**
   * Others change the list, too, while somebody works on it: no row moves under their hand, and while it is in
   * sight the list looks for itself what has become of its rows.
   */
  isShared?: boolean;
  /**
   * Adds what is known of a row since something was done with it in any list, as with an order: an answer of the
   * service may be older. Gives the row back as it is when there is nothing to add.
   */
  newest?: (row: Row) => Row;
  /** Tells that there is more to know of some row. */
  follows?: Pick<AppEvent<unknown[]>, 'listen'>;
}

/** What stands in a list: the rows that the service gave, with what was done to them here. It asks for none. */
export function createKnownRows<Row>({
  keyOf,
  belongs = () => true,
  versionOf,
  isShared = false,
  newest = (row) => row,
}: KnownRowsOptions<Row>) {
  const state: StoreApi<RowsState<Row>> = createStore(() => ({ items: [], hasMore: true }));
  const still = createStillRows(state, keyOf, isShared);
  const store: RowsStore<Row> = Object.assign(state, { still: still.store });
  const local = createLocalChanges(keyOf, versionOf);
  /** The keys of all that the service has listed down to where the list was read, also of what is not shown. */
  let listedSoFar: readonly string[] = [];
  /** How many rows the service has below those, where it says so. */
  let unread: number | undefined;
  const counted = (items: readonly Row[]) => ({
    items,
    total: unread === undefined ? undefined : items.length + unread,
  });

  return {
    store,
    still,
    newest,
    belongs,
    noteListed,
    isRemoved: local.isRemoved,
    startOver: local.startOver,
    change,
    remove,
    applyNewest,
    meets,
    showAll,
    showAbove,
    showBelow,
    fail,
    clear,
  };

  /** Called with the keys of an answer, and with how many rows the service has in all, before its rows are shown. */
  function noteListed(
    listed: ReadonlySet<string>,
    {
      isFromTop,
      staysBelow,
      hasMore,
      total,
    }: { isFromTop: boolean; staysBelow: boolean; hasMore: boolean; total?: number },
  ): void {
    const above = isFromTop ? [] : listedSoFar;
    const last = listedSoFar.findLastIndex((key) => listed.has(key));
    const below = staysBelow ? listedSoFar.slice(last + 1) : [];
    listedSoFar = [...new Set([...above, ...listed, ...below])];
    // Whoever reads on sees the number stay: a service that lags behind may still count what was done here.
    unread = isFromTop
      ? total && total - listedSoFar.length
      : unread && Math.max(0, unread - (listedSoFar.length - above.length));
    // At the end of the list none is left, whatever others have done below meanwhile.
    if (!hasMore) unread &&= 0;
  }

  /** Puts a change over one row, until a fresh answer brings it. Returns whether the list has the row. */
  function change(key: string, update: (row: Row) => Row): boolean {
    const { items } = store.getState();
    const before = items.find((row) => keyOf(row) === key);
    if (!before) return false;
    local.change(before);
    const after = update(before);
    if (!belongs(after)) still.letGo((row) => keyOf(row) === key);
    leaveOnly(items.map((row) => (row === before ? after : row)).filter(belongs));
    return true;
  }

  /** The row stays away, also while the service goes on listing it. Returns whether it stood in the list. */
  function remove(key: string): boolean {
    local.remove(key);
    const { items } = store.getState();
    const rest = items.filter((row) => keyOf(row) !== key);
    if (rest.length === items.length) return false;
    still.letGo((row) => keyOf(row) === key);
    leaveOnly(rest);
    return true;
  }

  /** Brings the rows up to what is known of them: `newest` tells. Those that belong here no more leave at once. */
  function applyNewest(): number {
    const { items } = store.getState();
    const now = items.map(newest);
    const rest = now.filter(belongs);
    const changed = now.filter((row, index) => row !== items[index] || !belongs(row)).length;
    if (changed === 0) return 0;
    still.letGo((row) => !belongs(newest(row)));
    leaveOnly(rest);
    return changed;
  }

  /** The others are done: the next answer of the service counts them no more. */
  function leaveOnly(rest: readonly Row[]): void {
    const done = new Set(store.getState().items.map(keyOf));
    for (const row of rest) done.delete(keyOf(row));
    listedSoFar = listedSoFar.filter((key) => !done.has(key));
    store.setState(counted(rest));
  }

  /** Whether one of the rows stands in the list. */
  function meets(rows: readonly Row[]): boolean {
    const keys = new Set(rows.map(keyOf));
    return store.getState().items.some((row) => keys.has(keyOf(row)));
  }

  /** Puts rows in place of all. */
  function showAll(rows: readonly Row[], rest: Omit<RowsState<Row>, 'items'>): void {
    store.setState({ ...rest, ...counted(rows.map(withChange)) }, true);
  }

  /** Puts rows in place of those that they reach down to. What lies below stays. */
  function showAbove(rows: readonly Row[], rest: Partial<RowsState<Row>> = {}): void {
    const keys = new Set(rows.map(keyOf));
    const { items } = store.getState();
    const reached = items.findLastIndex((row) => keys.has(keyOf(row)));
    const below = items.slice(reached + 1);
    store.setState({ ...rest, ...counted([...rows.map(withChange), ...below]) });
  }

  /** Adds the rows that the list does not have yet. */
  function showBelow(rows: readonly Row[], rest: Omit<RowsState<Row>, 'items'>): void {
    const { items } = store.getState();
    const known = new Set(items.map(keyOf));
    const added = rows.filter((row) => !known.has(keyOf(row)));
    store.setState({ ...rest, ...counted([...items, ...added]) }, true);
  }

  function withChange(row: Row): Row {
    if (!local.isOutdated(row)) return row;
    const key = keyOf(row);
    return store.getState().items.find((shown) => keyOf(shown) === key) ?? row;
  }

  /** The rows stay, but for those of an earlier question: nobody may take them for an answer. */
  function fail(failed: LoadKind, failure: ApiFailure): void {
    const { items, isOutdated } = store.getState();
    if (isOutdated) still.awaitNext();
    store.setState({
      items: isOutdated ? [] : items,
      isOutdated: undefined,
      loading: undefined,
      failed,
      failure,
    });
  }

  function clear(): void {
    local.clear();
    still.awaitNext();
    store.setState(store.getInitialState(), true);
  }
}
