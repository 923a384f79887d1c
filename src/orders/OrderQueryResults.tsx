import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';
import { SteadyView } from '../ui/SteadyView';
import { SubPageView } from '../ui/SubPageView';
import { LoadFailure } from './LoadFailure';
import { OrderListItemCard } from './OrderCard';
import { OrderCardList } from './OrderCardList';
import type { OrderItem } from './orderItem';
import type { OrderSearch } from './orderSearch';
import type { OrderTab } from './orderTab';

interface OrderQueryResultsProps {
  tab: OrderTab;
  search: OrderSearch;
  onBack: () => void;
  onShowDetail: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => void;
}

/** The orders found, with all that can be done with them on the order tab. */
export function OrderQueryResults({ tab, search, onBack, ...cardActions }: OrderQueryResultsProps) {
  const { items, hasMore, errorTitle, loading, isOutdated } = useStore(search.list);
  const isGroveKeeper = useStore(tab.state, (state) => state.isGroveKeeper);
  const { bottom } = useSafeAreaInsets();
  useAndroidHardwareBack(true, () => {
    onBack();
    return true;
  });
  return (
    <SubPageView title="查询结果" onBack={onBack}>
      <SteadyView style={[styles.list, { paddingBottom: bottom }, isOutdated && styles.outdated]}>
        <OrderCardList
          name="查询结果"
          items={items}
          renderCard={(item) => (
            <OrderListItemCard
              item={item}
              mode={item.tag.includes('堂食') ? 'dinein' : 'takeout'}
              takeoutSeg={item.refundStatus ? '退款单' : '全部'}
              fromQuery
              isGroveKeeper={isGroveKeeper}
              {...tab.actions}
              {...cardActions}
            />
          )}
          empty={<NothingFound loading={loading !== undefined} errorTitle={errorTitle} />}
          hasMore={hasMore}
          loadingMore={loading === 'more'}
          onRefresh={search.refresh}
          onLoadMore={search.loadMore}
          onRetry={errorTitle ? search.retry : undefined}
        />
      </SteadyView>
    </SubPageView>
  );
}

function NothingFound({ loading, errorTitle }: { loading: boolean; errorTitle?: string }) {
  if (loading) return <EmptyStateView loading accessibilityLabel="查询结果加载中" />;
  if (errorTitle) return <LoadFailure reason={errorTitle} />;
  return (
    <EmptyStateView
      imageSource={imageSourceMap.empty_order_list}
      title="暂无订单"
      subtitle="您可返回修改查询条件"
      accessibilityLabel="暂无符合条件的订单，可返回修改查询条件"
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  outdated: { opacity: 0.4 },
});
