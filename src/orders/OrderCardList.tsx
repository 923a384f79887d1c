import { type ReactElement, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { ListFooter, LoadRetry } from '../ui/ListFooter';
import { PullToRefresh } from '../ui/PullToRefresh';
import { SPACE } from '../ui/palette';
import type { OrderItem } from './orderItem';

interface OrderCardListProps {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  items: OrderItem[];
  renderCard: (item: OrderItem) => ReactElement;
  /** Stands in place of the cards when there are none. */
  empty: ReactElement;
  hasMore: boolean;
  loadingMore: boolean;
  /** Settles when the list has been loaded again. */
  onRefresh: () => Promise<unknown>;
  onLoadMore: () => unknown;
  /** Present when the last load failed: tries again. */
  onRetry?: () => unknown;
}

/**
 * Orders as cards, thousands of them if need be: only those near the window are mounted. Further
 * pages load while one scrolls.
 */
export function OrderCardList({
  name,
  items,
  renderCard,
  empty,
  hasMore,
  loadingMore,
  onRefresh,
  onLoadMore,
  onRetry,
}: OrderCardListProps) {
  const [refreshing, setRefreshing] = useState(false);
  /** Where the merchant last asked for orders, and looks for them. */
  const [watchedEnd, setWatchedEnd] = useState<'top' | 'foot'>('foot');
  const hasRows = items.length > 0;

  function refresh() {
    setWatchedEnd('top');
    setRefreshing(true);
    onRefresh().finally(() => setRefreshing(false));
  }

  function loadMore() {
    if (!hasMore || loadingMore || onRetry) return;
    setWatchedEnd('foot');
    onLoadMore();
  }

  return (
    <FlatList
      data={items}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderCard(item)}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      onEndReached={loadMore}
      onEndReachedThreshold={0.2}
      ListEmptyComponent={empty}
      ListHeaderComponent={
        hasRows && onRetry && watchedEnd === 'top' ? <LoadRetry onRetry={refresh} /> : null
      }
      ListFooterComponent={
        <ListFooter
          name={name}
          loadingMore={loadingMore && hasRows}
          hasMore={hasMore}
          hasRows={hasRows}
          onRetry={hasRows ? onRetry : undefined}
        />
      }
      initialNumToRender={15}
      maxToRenderPerBatch={10}
      windowSize={7}
      removeClippedSubviews
      contentContainerStyle={styles.content}
    />
  );
}

function keyOf(item: OrderItem): string {
  return item.id;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingBottom: SPACE.m },
});
