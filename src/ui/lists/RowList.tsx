import {
  createContext,
  type ReactElement,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import {
  type FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useStore } from 'zustand';
import type { RowsStore } from '../../records/knownRows';
import { TapPause } from '../layers/TapPause';
import { SPACE } from '../palette';
import { SteadyView } from '../SteadyView';
import { EmptyList, type EmptyListTexts } from './EmptyList';
import { GoneRow } from './GoneRow';
import { ListFooter } from './ListFooter';
import { ListNews } from './ListNews';
import { PullToRefresh } from './PullToRefresh';
import { SteadyList } from './SteadyList';
import { type LiveRows, useFreshRows } from './useFreshRows';
import { usePull } from './usePull';

/** What a list draws: made by `createRows`, or by an engine of its own with the same outside. */
export interface RowSource<Row> extends LiveRows {
  store: Pick<RowsStore<Row>, 'getState' | 'getInitialState' | 'subscribe' | 'still'>;
  keyOf: (row: Row) => string;
  /** Settles when the list has been loaded again. */
  loadFromTop: () => Promise<unknown>;
  /** Without it the list has one page only. */
  loadMore?: () => unknown;
  /** Repeats the load that failed. */
  retry: () => unknown;
  /** Told how many rows there are down to the last one in sight. */
  noteInSight?: (rows: number) => void;
}

interface RowListProps<Row> {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  rows: RowSource<Row>;
  renderRow: (row: Row, index: number) => ReactElement;
  /** Which of the loaded rows are shown; without it, all. */
  filter?: (row: Row) => boolean;
  empty: EmptyListTexts;
  /** How many stand side by side. */
  columns?: number;
  /** How many rows are drawn at once, before one scrolls: as many as fill the screen. */
  firstRows?: number;
  /** What new rows are called while they wait to be shown. */
  newRows?: string;
  /** What is new, but not among these rows. */
  elsewhere?: { text: string; onShow: () => void };
  /** Stands below the last row, in place of the usual words. */
  endText?: string;
  /** Scrolls with the rows, above them. */
  header?: ReactElement | null;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** Opens a dialog from a row, or closes it: it stays, with what was typed, when the row leaves the list. */
export const RowDialogContext = createContext<(dialog?: ReactNode) => void>(() => {});

/**
 * The one list of the app: rows that load page by page while one scrolls, thousands of them if need
 * be, with pull-to-refresh, and a retry where the merchant looks when a load failed.
 */
export function RowList<Row>({
  name,
  rows,
  renderRow,
  filter,
  empty,
  columns = 1,
  firstRows = 15,
  newRows = '条更新',
  elsewhere,
  endText,
  header = null,
  style,
  contentStyle,
}: RowListProps<Row>) {
  const { hasMore, loading, isQuiet, failed, failure, errorTitle, isOutdated } = useStore(
    rows.store,
  );
  const { rows: items, gone, news, moves, jumpsToTop } = useStore(rows.store.still);
  const list = useRef<FlatList<Row>>(null);
  const [dialog, openDialog] = useState<ReactNode>();
  useEffect(() => {
    if (jumpsToTop > 0) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [jumpsToTop]);
  useFreshRows(rows);
  const pull = usePull(() => rows.loadFromTop());
  const shown = filter ? items.filter(filter) : items;
  const hasRows = shown.length > 0;
  const canRetry = hasRows && !pull.refreshing;
  const isAskedFor = loading !== undefined && (!isQuiet || failed !== undefined);
  const isWaiting = isAskedFor || (hasMore && !failed);
  const hasFailed = canRetry && failed === 'top';
  const noteScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    const seen = (contentOffset.y + layoutMeasurement.height) / contentSize.height;
    rows.noteInSight?.(Math.ceil(seen * items.length));
    rows.standAtTop?.(contentOffset.y <= 0);
  };
  const reachEnd = useEndReached(loading !== undefined, () => {
    if (hasMore && !failed) rows.loadMore?.();
  });

  return (
    <SteadyView style={[styles.frame, isOutdated && styles.outdated, style]}>
      <RowDialogContext value={openDialog}>
        <SteadyList
          keyboardShouldPersistTaps="handled"
          ref={list}
          data={shown}
          numColumns={columns}
          keyExtractor={rows.keyOf}
          renderItem={({ item, index }) =>
            gone.has(rows.keyOf(item)) ? (
              <GoneRow onPress={rows.clearGone}>{renderRow(item, index)}</GoneRow>
            ) : (
              renderRow(item, index)
            )
          }
          maintainVisibleContentPosition={IN_PLACE}
          onScroll={noteScroll}
          refreshControl={<PullToRefresh {...pull} />}
          onEndReached={reachEnd}
          onEndReachedThreshold={0.2}
          ListEmptyComponent={
            <EmptyList
              {...empty}
              isLoading={isWaiting}
              errorTitle={errorTitle}
              failure={failure}
              onRetry={rows.retry}
            />
          }
          ListHeaderComponent={header}
          ListFooterComponent={
            <ListFooter
              name={name}
              loadingMore={loading === 'more' && hasRows}
              hasMore={hasMore}
              hasRows={hasRows}
              endText={endText}
              failure={failure}
              onRetry={canRetry && failed === 'more' ? rows.retry : undefined}
            />
          }
          initialNumToRender={firstRows}
          // A few rows at a time, often: drawing many at once would hold up the finger.
          maxToRenderPerBatch={3}
          updateCellsBatchingPeriod={16}
          windowSize={7}
          removeClippedSubviews
          contentContainerStyle={[styles.content, contentStyle]}
        />
      </RowDialogContext>
      {dialog}
      <ListNews
        {...(news > 0 ? { text: `${news} ${newRows}`, onShow: rows.showTop } : elsewhere)}
        failure={failure}
        onRetry={hasFailed ? rows.retry : undefined}
      />
      <TapPause after={moves} />
    </SteadyView>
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

/** What one looks at keeps its place when rows come or go above it. At its top, a list shows new rows. */
const IN_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 1 };

const styles = StyleSheet.create({
  frame: { flex: 1 },
  /** The rows shown answer an earlier question. */
  outdated: { opacity: 0.4 },
  content: { flexGrow: 1, paddingBottom: SPACE.m },
});
