import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';
import { SegmentRow } from '../ui/SegmentRow';
import { toYmd } from '../util/days';
import { OrderListItemCard } from './OrderCard';
import { OrderCardList } from './OrderCardList';
import { OrderDateRow } from './OrderDateRow';
import { OrderTabHeader } from './OrderTabHeader';
import type { OrderItem } from './orderItem';
import { DINE_IN_SEGMENTS, TAKEOUT_SEGMENTS } from './orderScope';
import { type OrderTab, shownOrders } from './orderTab';

interface OrderListViewProps {
  tab: OrderTab;
  onOpenAdvanceOrders: () => void;
  onOpenQuery: () => void;
  onShowDetail: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => void;
}

/** The tab's main view: the orders of the latest days, or of one day, by mode and segment. */
export function OrderListView({
  tab,
  onOpenAdvanceOrders,
  onOpenQuery,
  onShowDetail,
  onShowRefundProgress,
}: OrderListViewProps) {
  const choice = useStore(tab.state);
  const { items, hasMore, errorTitle, loading } = useStore(tab.list);
  const { mode, takeoutSegment, dineInSegment, isGroveKeeper } = choice;

  return (
    <View style={styles.view}>
      <OrderTabHeader
        mode={mode}
        onSelectMode={tab.selectMode}
        onOpenAdvanceOrders={onOpenAdvanceOrders}
        onOpenQuery={onOpenQuery}
      />
      {mode === 'takeout' ? (
        <>
          <OrderDateRow
            day={choice.day}
            findDaysWithOrders={() => daysOf(items)}
            onOpenDays={() => tab.select({ day: toYmd(new Date()) })}
            onShowDay={tab.showDay}
          />
          <SegmentRow
            segments={TAKEOUT_SEGMENTS.map(segmentOf)}
            selected={takeoutSegment}
            onSelect={(segment) => tab.select({ takeoutSegment: segment })}
          />
        </>
      ) : (
        <SegmentRow
          segments={DINE_IN_SEGMENTS.map(segmentOf)}
          selected={dineInSegment}
          onSelect={(segment) => tab.select({ dineInSegment: segment })}
        />
      )}
      <OrderCardList
        name="订单列表"
        items={shownOrders(items, choice)}
        renderCard={(item) => (
          <OrderListItemCard
            item={item}
            mode={mode}
            takeoutSeg={takeoutSegment}
            fromQuery={false}
            isGroveKeeper={isGroveKeeper}
            {...tab.actions}
            onShowDetail={onShowDetail}
            onShowRefundProgress={onShowRefundProgress}
          />
        )}
        empty={
          <NoOrders
            loading={loading !== undefined}
            errorTitle={errorTitle}
            isRefundSegment={mode === 'takeout' && takeoutSegment === '退款单'}
          />
        }
        hasMore={hasMore}
        loadingMore={loading === 'more'}
        onRefresh={tab.refresh}
        onLoadMore={tab.loadMore}
        onRetry={errorTitle ? tab.retry : undefined}
      />
    </View>
  );
}

function segmentOf<Name extends string>(name: Name) {
  return { key: name, title: name, accessibilityLabel: `筛选 ${name}` };
}

/** The days of the loaded orders, hidden ones too, as "YYYY-MM-DD". */
function daysOf(items: OrderItem[]): string[] {
  const days = items.map(({ occurredAt }) => /(\d{4})-?(\d{2})-?(\d{2})/.exec(occurredAt));
  return [...new Set(days.flatMap((day) => (day ? [day.slice(1).join('-')] : [])))];
}

interface NoOrdersProps {
  loading: boolean;
  errorTitle?: string;
  isRefundSegment: boolean;
}

function NoOrders({ loading, errorTitle, isRefundSegment }: NoOrdersProps) {
  if (loading) return <EmptyStateView loading accessibilityLabel="订单列表加载中" />;
  const texts = isRefundSegment ? NO_REFUNDS : NO_ORDERS;
  return (
    <EmptyStateView
      {...(errorTitle ? { title: errorTitle, subtitle: '下拉刷新重试' } : texts)}
      imageSource={imageSourceMap.empty_order_list}
      style={styles.empty}
    />
  );
}

const NO_REFUNDS = {
  title: '今日暂无退款单',
  subtitle: '今日暂无退款相关订单，可切换日期或查看其他订单类型',
};

const NO_ORDERS = {
  title: '暂无订单',
  subtitle: '当前筛选条件下暂无订单，可切换日期或订单类型后重试',
};

const styles = StyleSheet.create({
  view: { flex: 1 },
  empty: { paddingHorizontal: 32 },
});
