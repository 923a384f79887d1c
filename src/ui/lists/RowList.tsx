import { useEffect, useEffectEvent, useRef } from 'react';
import {
  type FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
} from 'react-native';
import { useStore } from 'zustand';
import { announce } from '../../platform/screenReader';
import { isAwaited } from '../../records/knownRows';
import type { Rows } from '../../records/rows';
import { TapPause } from '../layers/TapPause';
import { useIsInSight } from '../Place';
import { GoneRow } from './GoneRow';
import { ListFooter } from './ListFooter';
import type { News } from './ListNews';
import { type ListLook, PlainList } from './PlainList';
import { useFreshRows } from './useFreshRows';

interface RowListProps<Row> extends ListLook<Row> {
  rows: Rows<Row>;
  /** Which of the loaded rows are drawn; without it, all. */
  filter?: (row: Row) => boolean;
  /** What new rows are called while they wait to be shown. */
  newRows?: string;
  /** What is new, but not among these rows. */
  elsewhere?: News;
  /** Stands below the rows while there are more to load. */
  moreText?: string;
}

/**
 * Draws a list that the service gives: it loads page by page while one scrolls, is kept up to date while it is
 * in sight, and keeps still under a hand where others change it, too.
 */
export function RowList<Row>({
  rows,
  renderRow,
  filter,
  newRows = '条更新',
  elsewhere,
  moreText,
  ...look
}: RowListProps<Row>) {
  const state = useStore(rows.store);
  const { hasMore, loading, isQuiet, failed, failure, isOutdated } = state;
  const { rows: items, gone, news, moves, jumpsToTop } = useStore(rows.store.still);
  const list = useRef<FlatList<Row>>(null);
  useEffect(() => {
    if (jumpsToTop > 0) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [jumpsToTop]);
  const isInSight = useIsInSight();
  const tellArrived = useEffectEvent((count: number) => {
    if (isInSight && count > 0) announce(`${count} ${newRows}`);
  });
  useEffect(
    () =>
      rows.store.still.subscribe((now, before) => {
        if (now.moves !== before.moves) tellArrived(now.arrived);
      }),
    [rows.store.still],
  );
  useFreshRows(rows);
  const drawn = filter ? items.filter(filter) : items;
  const hasRows = drawn.length > 0;
  const waiting = news > 0 ? { text: `${news} ${newRows}`, onShow: rows.showTop } : elsewhere;
  const isLoadingAnew = loading === 'top' && !isQuiet;
  const noteScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    const seen = (contentOffset.y + layoutMeasurement.height) / contentSize.height;
    rows.noteInSight(Math.ceil(seen * items.length));
    rows.standAtTop(contentOffset.y <= 0);
  };
  const reachEnd = useEndReached(loading !== undefined, () => {
    if (hasMore && !failed) void rows.loadMore();
  });

  return (
    <PlainList
      {...look}
      ref={list}
      rows={drawn}
      keyOf={rows.keyOf}
      renderRow={(row, index) =>
        gone.has(rows.keyOf(row)) ? (
          <GoneRow onPress={rows.clearGone}>{renderRow(row, index)}</GoneRow>
        ) : (
          renderRow(row, index)
        )
      }
      isLoading={isAwaited(state)}
      failure={hasRows && failed === 'more' ? undefined : failure}
      onPull={() => rows.loadFromTop()}
      onRetry={rows.retry}
      onScroll={noteScroll}
      onEndReached={reachEnd}
      footer={
        <ListFooter
          name={look.name}
          loadingMore={loading === 'more' && hasRows}
          hasMore={hasMore}
          hasRows={hasRows}
          moreText={moreText}
          endText={look.endText}
          failure={failure}
          onRetry={hasRows && failed === 'more' && !isLoadingAnew ? rows.retry : undefined}
        />
      }
      news={rows.isShared ? (waiting ?? {}) : undefined}
      style={[isOutdated && styles.outdated, look.style]}
    >
      <TapPause after={moves} />
    </PlainList>
  );
}

/** A list tells but once that its end is reached: while something loads, that is kept for later. */
function useEndReached(isLoading: boolean, onEndReached: () => void): () => void {
  const isOwed = useRef(false);
  const load = useEffectEvent(onEndReached);
  useEffect(() => {
    if (isLoading || !isOwed.current) return;
    isOwed.current = false;
    load();
  }, [isLoading]);
  return () => {
    if (isLoading) isOwed.current = true;
    else onEndReached();
  };
}

const styles = StyleSheet.create({
  /** The rows shown answer an earlier question. */
  outdated: { opacity: 0.4 },
});
