import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { RowList } from '../ui/lists/RowList';
import { SegmentRow } from '../ui/SegmentRow';
import { toCompactDay } from '../util/days';
import { digitsOnly } from '../util/text';
import { OrderListItemCard } from './card/OrderListItemCard';
import { OrderDateRow } from './OrderDateRow';
import { OrderTabHeader } from './OrderTabHeader';
import { orderActions } from './orderActions';
import type { OrderItem } from './orderItem';
import { DINE_IN_SEGMENTS, TAKEOUT_SEGMENTS } from './orderScope';
import type { OrderTab } from './orderTab';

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
  const choice = useStore(tab.store);
  const { mode, takeoutSegment, dineInSegment } = choice;
  const segment = mode === 'takeout' ? takeoutSegment : dineInSegment;
  const findDaysWithOrders = () =>
    tab.orders.store.getState().items.map(({ occurredAt }) => digitsOnly(occurredAt).slice(0, 8));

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
            findDaysWithOrders={findDaysWithOrders}
            onOpenDays={() => tab.select({ day: toCompactDay(new Date()) })}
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
      <RowList
        name="订单列表"
        rows={tab.orders}
        renderRow={(item) => (
          <OrderListItemCard
            item={item}
            mode={mode}
            takeoutSeg={takeoutSegment}
            fromQuery={false}
            {...orderActions}
            onShowDetail={onShowDetail}
            onShowRefundProgress={onShowRefundProgress}
          />
        )}
        elsewhere={
          choice.isBehind ? { text: '订单有更新', onShow: () => tab.showDay() } : undefined
        }
        newRows={NEW_ORDERS_COME_TO.includes(segment) ? '个新订单' : undefined}
        empty={segment === '退款单' ? NO_REFUNDS : NO_ORDERS}
      />
    </View>
  );
}

function segmentOf<Name extends string>(name: Name) {
  return { key: name, title: name, accessibilityLabel: `筛选 ${name}` };
}

/** Orders come to the other segments once their next step is taken. */
const NEW_ORDERS_COME_TO = ['全部', '未完成', '待制作'];

const NO_ORDERS = {
  loadingLabel: '订单列表加载中',
  title: '暂无订单',
  subtitle: '当前筛选条件下暂无订单，可切换日期或订单类型后重试',
};

const NO_REFUNDS = {
  ...NO_ORDERS,
  title: '今日暂无退款单',
  subtitle: '今日暂无退款相关订单，可切换日期或查看其他订单类型',
};

const styles = StyleSheet.create({
  view: { flex: 1 },
});
