import { FlatList, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { EmptyList } from '../../ui/EmptyList';
import { ListFooter, LoadRetry } from '../../ui/ListFooter';
import { PullToRefresh } from '../../ui/PullToRefresh';
import { SubPageView } from '../../ui/SubPageView';
import { TodayOrderCard } from './TodayOrderCard';
import type { TodayOrders } from './todayOrders';

interface TodayOrdersPageProps {
  today: TodayOrders;
  onBack: () => void;
}

/** Today's dine-in and pick-up orders, each with a button that calls its customer. */
export function TodayOrdersPage({ today, onBack }: TodayOrdersPageProps) {
  const { items, loading, failed, errorTitle, isNotifying } = useStore(today.list);
  const hasRows = items.length > 0;
  const { bottom } = useSafeAreaInsets();
  return (
    <SubPageView title="今日订单" onBack={onBack}>
      <FlatList
        data={items}
        extraData={isNotifying}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <TodayOrderCard item={item} onNotify={today.notifyTodayOrder} loading={isNotifying} />
        )}
        initialNumToRender={15}
        maxToRenderPerBatch={10}
        windowSize={11}
        refreshControl={
          <PullToRefresh refreshing={loading === 'refresh'} onRefresh={today.refresh} />
        }
        onEndReachedThreshold={0.2}
        onEndReached={today.loadMore}
        ListHeaderComponent={
          hasRows && !loading && failed && failed !== 'more' ? (
            <LoadRetry onRetry={today.retry} />
          ) : null
        }
        ListFooterComponent={
          hasRows && (loading === 'more' || failed === 'more') ? (
            <ListFooter
              name="今日订单列表"
              loadingMore={loading === 'more'}
              hasMore
              hasRows
              onRetry={today.retry}
            />
          ) : null
        }
        ListEmptyComponent={
          <EmptyList {...NO_ORDERS} isLoading={loading !== undefined} errorTitle={errorTitle} />
        }
        contentContainerStyle={[styles.content, { paddingBottom: 10 + bottom }]}
      />
    </SubPageView>
  );
}

const NO_ORDERS = {
  loadingLabel: '今日订单加载中',
  loadingStyle: 'card',
  title: '暂无查询订单',
  subtitle: '今日暂无符合条件的订单，可稍后再试或检查网络',
} as const;

const styles = StyleSheet.create({
  content: { flexGrow: 1, minHeight: 300 },
});
