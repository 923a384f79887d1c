import {
  type ComponentProps,
  createContext,
  type ReactElement,
  type ReactNode,
  type Ref,
  use,
  useState,
} from 'react';
import { type FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { ApiFailure } from '../../net/answer';
import { SPACE } from '../palette';
import { SteadyView } from '../SteadyView';
import { EmptyList, type EmptyListTexts } from './EmptyList';
import { ListFooter } from './ListFooter';
import { ListNews, type News } from './ListNews';
import { PullToRefresh } from './PullToRefresh';
import { SteadyList } from './SteadyList';
import { usePull } from './usePull';

/** How a list is drawn, wherever its rows come from. */
export interface ListLook<Row> {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  renderRow: (row: Row, index: number) => ReactElement;
  empty: EmptyListTexts;
  /** How many stand side by side. */
  columns?: number;
  /** How many rows are drawn at once, before one scrolls: as many as fill the screen. */
  firstRows?: number;
  /** Stands below the last row, in place of the usual words; an empty one leaves them out. */
  endText?: string;
  /** Scrolls with the rows, above them. */
  header?: ReactElement | null;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

interface PlainListProps<Row> extends ListLook<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  /** Somebody waits for the first rows. */
  isLoading?: boolean;
  /** Why the rows could not be loaded, or brought up to date: those that are known stay. */
  failure?: ApiFailure;
  /** Somebody pulls the list down. Settles when its rows have been loaded again. */
  onPull: () => Promise<unknown>;
  /** Repeats what failed. Without it, that is what a pull does. */
  onRetry?: () => unknown;
  /** In place of the words at the end of the list. */
  footer?: ReactElement;
  /** What new rows there are. A list that may have some keeps the place for it free. */
  news?: News;
  ref?: Ref<FlatList<Row>>;
  onScroll?: ComponentProps<typeof FlatList>['onScroll'];
  onEndReached?: () => void;
  /** Lies over the list. */
  children?: ReactNode;
}

const RowDialogContext = createContext<((dialog?: ReactNode) => void) | undefined>(undefined);

/**
 * Opens a dialog from a row, or closes it. It belongs to the list, and stays, with what was typed, when the row
 * leaves: as that of a dish whose stock somebody sets while a colleague takes it off sale.
 */
export function useRowDialog(): (dialog?: ReactNode) => void {
  const openDialog = use(RowDialogContext);
  if (!openDialog) throw new Error('Only a row of a PlainList opens dialogs there.');
  return openDialog;
}

/**
 * Rows that a screen has worked out itself, thousands of them if need be, with pull-to-refresh, and a retry where
 * the merchant looks when a load failed. `RowList` draws those of a list that the service gives.
 */
export function PlainList<Row>({
  name,
  rows,
  keyOf,
  renderRow,
  empty,
  columns = 1,
  firstRows = 15,
  endText,
  header = null,
  style,
  contentStyle,
  isLoading,
  failure,
  onPull,
  onRetry = onPull,
  footer = <ListFooter name={name} hasRows={rows.length > 0} endText={endText} />,
  news,
  children,
  ...list
}: PlainListProps<Row>) {
  const [dialog, openDialog] = useState<ReactNode>();
  const pull = usePull(onPull);
  const isOutOfDate = rows.length > 0 && failure !== undefined && !pull.refreshing;

  return (
    <SteadyView style={[styles.frame, style]}>
      <RowDialogContext value={openDialog}>
        <SteadyList
          {...list}
          keyboardShouldPersistTaps="handled"
          data={rows}
          numColumns={columns}
          keyExtractor={keyOf}
          renderItem={({ item, index }) => renderRow(item, index)}
          maintainVisibleContentPosition={IN_PLACE}
          refreshControl={<PullToRefresh {...pull} />}
          onEndReachedThreshold={0.2}
          ListEmptyComponent={
            <EmptyList {...empty} isLoading={isLoading} failure={failure} onRetry={onRetry} />
          }
          ListHeaderComponent={header}
          ListFooterComponent={footer}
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
      <ListNews news={news} failure={failure} onRetry={isOutOfDate ? onRetry : undefined} />
      {children}
    </SteadyView>
  );
}

/** What one looks at keeps its place when rows come or go above it. At its top, a list shows new rows. */
const IN_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 1 };

const styles = StyleSheet.create({
  frame: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: SPACE.m },
});
