import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useBackKey } from '../ui/androidHardwareBack';
import { SegmentRow } from '../ui/SegmentRow';
import { SteadyView } from '../ui/SteadyView';
import { TabHomeView } from '../ui/TabHomeView';
import { useReturn } from '../ui/useReturn';
import { useSubPageSignal } from '../ui/useSubPageSignal';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';
import { createPendingTab } from './pendingTab';
import { RefundRequestList } from './refund/RefundRequestList';
import { RefundReviewPages } from './refund/RefundReviewPages';
import { ToMakeOrderList } from './ToMakeOrderList';

const SEGMENTS = [
  { key: 'refund', title: '退款单' },
  { key: 'waitMake', title: '待制作订单' },
] as const;

interface PendingListScreenProps {
  onSubPageChange: (open: boolean) => void;
  isTabActive?: boolean;
}

/** Today's work that waits for the merchant: refunds to decide, and meals to make. */
export function PendingListScreen({ onSubPageChange, isTabActive = true }: PendingListScreenProps) {
  const [tab] = useState(createPendingTab);
  const { segment, goodsOf } = useStore(tab.store);
  const isReviewing = useStore(tab.review.store, ({ request }) => request !== undefined);

  useEffect(() => tab.start(), [tab]);
  useReturn(isTabActive, tab.reload);
  const isPageOpen = isReviewing || goodsOf !== undefined;
  useSubPageSignal(isPageOpen, onSubPageChange);
  useBackKey(goodsOf ? tab.closeGoods : tab.review.goBack, isPageOpen);

  return (
    <View style={styles.screen}>
      {/* The lists stay below an open review, so that the merchant comes back to the same place. */}
      <SteadyView aria-hidden={isReviewing} style={styles.screen}>
        <TabHomeView title="待处理">
          <SegmentRow
            segments={SEGMENTS.map((each) => ({
              ...each,
              accessibilityHint: each.key === segment ? undefined : `切换到${each.title}`,
            }))}
            selected={segment}
            onSelect={tab.select}
          />
          {segment === 'refund' ? <RefundRequestList tab={tab} /> : <ToMakeOrderList tab={tab} />}
        </TabHomeView>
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
  screen: { flex: 1 },
});
