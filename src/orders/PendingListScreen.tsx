import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { TapPause } from '../ui/layers/TapPause';
import { usePlace, useReturn } from '../ui/Place';
import { SegmentRow } from '../ui/SegmentRow';
import { TabHomeView } from '../ui/TabHomeView';
import { TabHome } from '../ui/TabPage';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';
import { createPendingTab } from './pendingTab';
import { RefundRequestList } from './refund/RefundRequestList';
import { RefundReviewPages } from './refund/RefundReviewPages';
import { ToMakeOrderList } from './ToMakeOrderList';

const SEGMENTS = [
  { key: 'refund', title: '退款单' },
  { key: 'waitMake', title: '待制作订单' },
] as const;

/** Today's work that waits for the merchant: refunds to decide, and meals to make. */
export function PendingListScreen() {
  const [tab] = useState(createPendingTab);
  const { segment, turns, goodsOf } = useStore(tab.store);

  const { isShown } = usePlace();
  useEffect(() => tab.start(), [tab]);
  useEffect(() => tab.setSeen(isShown), [tab, isShown]);
  useReturn(tab.comeBack);

  return (
    <>
      <TabHome>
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
          <TapPause after={turns} />
        </TabHomeView>
      </TabHome>
      <RefundReviewPages reviews={tab.reviews} />
      <OrderGoodsDetailModal
        visible={goodsOf !== undefined}
        orderId={goodsOf?.id ?? null}
        orderNo={goodsOf?.orderNo ?? ''}
        remark={goodsOf?.remark}
        onClose={tab.closeGoods}
      />
    </>
  );
}
