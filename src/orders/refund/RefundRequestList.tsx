import { FlatList, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { EmptyList } from '../../ui/EmptyList';
import { LoadRetry } from '../../ui/ListFooter';
import { PullToRefresh } from '../../ui/PullToRefresh';
import { SPACE } from '../../ui/palette';
import { NoticeMark, PendingNotice } from '../PendingNotice';
import type { PendingTab } from '../pendingTab';
import { RefundCardItem } from './RefundCardItem';

/** Today's refund requests that wait for the merchant's decision. */
export function RefundRequestList({ tab }: { tab: PendingTab }) {
  const { refunds, review } = tab;
  const { items, count, refreshing, errorTitle } = useStore(refunds.list);
  return (
    <>
      {items.length > 0 && (
        <PendingNotice
          spoken={`当前待处理退款 ${count} 单。请在今晚24点前审核，逾期将移交平台全权处理`}
        >
          {`当前待处理退款:${count}单\n请在`}
          <NoticeMark>今晚24:00前</NoticeMark>
          进行审核，逾期将移交平台全权处理
        </PendingNotice>
      )}
      <FlatList
        data={items}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <RefundCardItem item={item} onPress={review.openRefundDetail} />}
        refreshControl={
          <PullToRefresh refreshing={refreshing} onRefresh={refunds.loadRefundRequests} />
        }
        ListHeaderComponent={
          items.length > 0 && errorTitle && !refreshing ? (
            <LoadRetry onRetry={refunds.loadRefundRequests} />
          ) : null
        }
        ListEmptyComponent={
          refreshing ? null : <EmptyList {...NO_REQUESTS} errorTitle={errorTitle} />
        }
        initialNumToRender={12}
        maxToRenderPerBatch={10}
        windowSize={11}
        contentContainerStyle={styles.content}
      />
    </>
  );
}

const NO_REQUESTS = {
  title: '暂无待处理退款申请',
  subtitle: '如果查看退款记录\n请前往<订单列表>-<退款单>',
  accessibilityLabel: '暂无待处理退款申请。查看退款记录请前往订单列表中的退款单',
};

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingBottom: SPACE.m },
});
