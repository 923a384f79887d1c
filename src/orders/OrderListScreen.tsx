import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReturn } from '../ui/Place';
import { SHADE } from '../ui/palette';
import { useTabBarRoom } from '../ui/TabHomeView';
import { TabHome } from '../ui/TabPage';
import { AdvanceOrdersScreen } from './AdvanceOrdersScreen';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';
import { OrderListView } from './OrderListView';
import type { OrderItem } from './orderItem';
import { createOrderTab } from './orderTab';
import { OrderQueryScreen } from './query/OrderQueryScreen';
import { RefundProgressScreen } from './refund/RefundProgressScreen';

/** The order tab. */
export function OrderListScreen() {
  const [tab] = useState(createOrderTab);
  const [isQueryOpen, setQueryOpen] = useState(false);
  const [isAdvanceOpen, setAdvanceOpen] = useState(false);
  const [progressOrder, setProgressOrder] = useState<OrderItem>();
  const [detailOrder, setDetailOrder] = useState<OrderItem>();
  const paddingBottom = useTabBarRoom();

  useEffect(() => tab.start(), [tab]);
  useReturn(tab.reload);

  return (
    <>
      <TabHome>
        <View style={[styles.home, { paddingBottom }]}>
          <OrderListView
            tab={tab}
            onOpenAdvanceOrders={() => setAdvanceOpen(true)}
            onOpenQuery={() => setQueryOpen(true)}
            onShowDetail={setDetailOrder}
            onShowRefundProgress={setProgressOrder}
          />
        </View>
      </TabHome>
      <OrderQueryScreen
        tab={tab}
        open={isQueryOpen}
        onClose={() => setQueryOpen(false)}
        onShowDetail={setDetailOrder}
        onShowRefundProgress={setProgressOrder}
      />
      {progressOrder && (
        <RefundProgressScreen order={progressOrder} onClose={() => setProgressOrder(undefined)} />
      )}
      <AdvanceOrdersScreen
        tab={tab}
        open={isAdvanceOpen}
        onClose={() => setAdvanceOpen(false)}
        onShowDetail={(order) => {
          setAdvanceOpen(false);
          setDetailOrder(order);
        }}
      />
      <OrderGoodsDetailModal
        visible={detailOrder !== undefined}
        orderId={detailOrder?.id ?? null}
        orderNo={detailOrder?.orderNo ?? ''}
        onClose={() => setDetailOrder(undefined)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1, backgroundColor: SHADE.ground },
});
