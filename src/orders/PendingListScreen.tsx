import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { PageHeader } from '../ui/PageHeader';
import { SegmentRow } from '../ui/SegmentRow';
import { SteadyView } from '../ui/SteadyView';
import { useAccountGeneration } from '../ui/useAccountGeneration';
import { OrderGoodsDetailModal } from './GoodsDetailDialog';
import { createPendingTab, type PendingSegment } from './pendingTab';
import { RefundRequestList } from './refund/RefundRequestList';
import { RefundReviewPages } from './refund/RefundReviewPages';
import { ToMakeOrderList } from './ToMakeOrderList';
import { useSubPageSignal } from './useSubPageSignal';

const SEGMENTS = [
  { key: 'refund', title: '退款单' },
  { key: 'waitMake', title: '待制作订单' },
] as const;

interface PendingListScreenProps {
  onSubPageChange: (open: boolean) => void;
}

/** Today's work that waits for the merchant: refunds to decide, and meals to make. */
export function PendingListScreen({ onSubPageChange }: PendingListScreenProps) {
  const { bottom } = useSafeAreaInsets();
  const account = useAccountGeneration();
  const [tab] = useState(() => createPendingTab(account));
  const { segment, goodsOf } = useStore(tab.state);
  const isReviewing = useStore(tab.review.state, ({ request }) => request !== undefined);

  useEffect(() => tab.start(), [tab]);
  useSubPageSignal(isReviewing || goodsOf !== undefined, onSubPageChange);
  useAndroidHardwareBack(isReviewing || goodsOf !== undefined, () => {
    if (goodsOf) tab.closeGoods();
    else tab.review.goBack();
    return true;
  });

  return (
    <View style={styles.screen}>
      {/* The lists stay below an open review, so that the merchant comes back to the same place. */}
      <SteadyView
        aria-hidden={isReviewing}
        importantForAccessibility={isReviewing ? 'no-hide-descendants' : 'auto'}
        style={[styles.screen, { paddingBottom: 70 + bottom }]}
      >
        <PageHeader title="待处理" />
        <SegmentRow
          segments={SEGMENTS.map((each) => ({
            ...each,
            accessibilityHint: each.key === segment ? undefined : `切换到${each.title}`,
          }))}
          selected={segment}
          onSelect={(key: PendingSegment) => tab.select(key)}
        />
        {segment === 'refund' ? <RefundRequestList tab={tab} /> : <ToMakeOrderList tab={tab} />}
      </SteadyView>
      {isReviewing && (
        <View style={StyleSheet.absoluteFill}>
          <RefundReviewPages review={tab.review} />
        </View>
      )}
      <OrderGoodsDetailModal
        visible={goodsOf !== undefined}
        orderId={goodsOf?.id ?? null}
        orderNo={goodsOf?.orderNo ?? ''}
        onClose={tab.closeGoods}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#F6F6F6' },
});
