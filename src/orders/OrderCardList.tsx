import { type ReactElement, useState } from 'react';
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import type { StoreApi } from 'zustand/vanilla';
import { EmptyList, type EmptyListTexts } from '../ui/EmptyList';
import { ListFooter, LoadRetry } from '../ui/ListFooter';
import { PullToRefresh } from '../ui/PullToRefresh';
import { SPACE } from '../ui/palette';
import { SteadyView } from '../ui/SteadyView';
import type { OrderItem } from './orderItem';
import type { OrderListState } from './orderLists';

interface OrderCardListProps {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  list: Pick<StoreApi<OrderListState>, 'getState' | 'getInitialState' | 'subscribe'>;
  /** Which of the loaded orders are shown; without it, all. */
  isShown?: (item: OrderItem) => boolean;
  renderCard: (item: OrderItem) => ReactElement;
  empty: EmptyListTexts;
  /** Settles when the list has been loaded again. */
  onRefresh: () => Promise<unknown>;
  /** Without it the list has one page only. */
  onLoadMore?: () => unknown;
  /** Repeats the load that failed. */
  onRetry: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * Orders as cards, thousands of them if need be: only those near the window are mounted. Further
 * pages load while one scrolls.
 */
export function OrderCardList({
  name,
  list,
  isShown = showAll,
  renderCard,
  empty,
  onRefresh,
  onLoadMore,
  onRetry,
  style,
}: OrderCardListProps) {
  const { items, hasMore, loading, errorTitle, isOutdated } = useStore(list);
  const [refreshing, setRefreshing] = useState(false);
  /** Where the merchant last asked for orders, and looks for them. */
  const [watchedEnd, setWatchedEnd] = useState<'top' | 'foot'>('foot');
  const shown = items.filter(isShown);
  const hasRows = shown.length > 0;
  const hasFailed = errorTitle !== undefined;

  function refresh() {
    setWatchedEnd('top');
    setRefreshing(true);
    void onRefresh().finally(() => setRefreshing(false));
  }

  function loadMore() {
    if (!onLoadMore || !hasMore || loading === 'more' || hasFailed) return;
    setWatchedEnd('foot');
    onLoadMore();
  }

  return (
    <SteadyView style={[styles.frame, isOutdated && styles.outdated, style]}>
      <FlatList
        data={shown}
        keyExtractor={keyOf}
        renderItem={({ item }) => renderCard(item)}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
        onEndReached={loadMore}
        onEndReachedThreshold={0.2}
        ListEmptyComponent={
          <EmptyList {...empty} isLoading={loading !== undefined} errorTitle={errorTitle} />
        }
        ListHeaderComponent={
          hasRows && hasFailed && watchedEnd === 'top' ? <LoadRetry onRetry={refresh} /> : null
        }
        ListFooterComponent={
          <ListFooter
            name={name}
            loadingMore={loading === 'more' && hasRows}
            hasMore={hasMore}
            hasRows={hasRows}
            onRetry={hasFailed && hasRows ? onRetry : undefined}
          />
        }
        initialNumToRender={15}
        maxToRenderPerBatch={10}
        windowSize={7}
        removeClippedSubviews
        contentContainerStyle={styles.content}
      />
    </SteadyView>
  );
}

function showAll(): boolean {
  return true;
}

function keyOf(item: OrderItem): string {
  return item.id;
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  /** The orders shown answer an earlier question. */
  outdated: { opacity: 0.4 },
  content: { flexGrow: 1, paddingBottom: SPACE.m },
});
