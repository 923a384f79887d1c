import { type ReactElement, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { ListFooter } from '../ui/ListFooter';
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

  function refresh() {
    setRefreshing(true);
    onRefresh().finally(() => setRefreshing(false));
  }

  return (
    <FlatList
      data={items}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderCard(item)}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      onEndReached={() => {
        if (hasMore && !loadingMore && !onRetry) onLoadMore();
      }}
      onEndReachedThreshold={0.2}
      ListEmptyComponent={empty}
      ListFooterComponent={
        <ListFooter
          name={name}
          loadingMore={loadingMore && items.length > 0}
          hasMore={hasMore}
          hasRows={items.length > 0}
          onRetry={items.length > 0 ? onRetry : undefined}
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
