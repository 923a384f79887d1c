import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SHADE } from '../ui/palette';
import { SteadyView } from '../ui/SteadyView';
import { useTabBarRoom } from '../ui/TabHomeView';
import { useAccountGeneration } from '../ui/useAccountGeneration';
import { useReturn } from '../ui/useReturn';
import { useSubPageSignal } from '../ui/useSubPageSignal';
import { AdvanceOrdersScreen } from './AdvanceOrdersScreen';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';
import { OrderListView } from './OrderListView';
import type { OrderItem } from './orderItem';
import { createOrderTab } from './orderTab';
import { OrderQueryScreen } from './query/OrderQueryScreen';
import { RefundProgressScreen } from './refund/RefundProgressScreen';

interface OrderListScreenProps {
  /** Told whether a page of the tab's own covers it. */
  onSubPageChange?: (open: boolean) => void;
  isTabActive?: boolean;
}

/** The order tab. Another account or shop begins with a new one. */
export function OrderListScreen(props: OrderListScreenProps) {
  return <OrderTabPages key={useAccountGeneration()} {...props} />;
}

function OrderTabPages({ onSubPageChange, isTabActive = true }: OrderListScreenProps) {
  const [tab] = useState(createOrderTab);
  const [isQueryOpen, setQueryOpen] = useState(false);
  const [isAdvanceOpen, setAdvanceOpen] = useState(false);
  const [progressOrder, setProgressOrder] = useState<OrderItem>();
  const [detailOrder, setDetailOrder] = useState<OrderItem>();
  const isPageOpen = isQueryOpen || isAdvanceOpen || progressOrder !== undefined;
  const paddingBottom = useTabBarRoom();

  useEffect(() => tab.start(), [tab]);
  useReturn(isTabActive, tab.reload);
  useSubPageSignal(isPageOpen, onSubPageChange);

  return (
    <View style={styles.tab}>
      <SteadyView aria-hidden={isPageOpen} style={[styles.main, { paddingBottom }]}>
        <OrderListView
          tab={tab}
          onOpenAdvanceOrders={() => setAdvanceOpen(true)}
          onOpenQuery={() => setQueryOpen(true)}
          onShowDetail={setDetailOrder}
          onShowRefundProgress={setProgressOrder}
        />
      </SteadyView>
      <Page open={isQueryOpen}>
        <OrderQueryScreen
          tab={tab}
          open={isQueryOpen}
          onClose={() => setQueryOpen(false)}
          onShowDetail={setDetailOrder}
          onShowRefundProgress={setProgressOrder}
        />
      </Page>
      {progressOrder && (
        <Page open>
          <RefundProgressScreen order={progressOrder} onClose={() => setProgressOrder(undefined)} />
        </Page>
      )}
      <Page open={isAdvanceOpen}>
        <AdvanceOrdersScreen
          tab={tab}
          open={isAdvanceOpen}
          onClose={() => setAdvanceOpen(false)}
          onShowDetail={(order) => {
            setAdvanceOpen(false);
            setDetailOrder(order);
          }}
        />
      </Page>
      <OrderGoodsDetailModal
        visible={detailOrder !== undefined}
        orderId={detailOrder?.id ?? null}
        orderNo={detailOrder?.orderNo ?? ''}
        onClose={() => setDetailOrder(undefined)}
      />
    </View>
  );
}

/** A page over the main view, which keeps its place below. A closed page keeps what was typed. */
function Page({ open, children }: { open: boolean; children: ReactNode }) {
  return <View style={[styles.page, !open && styles.closed]}>{children}</View>;
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: SHADE.ground },
  main: { flex: 1 },
  page: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.ground },
  closed: { display: 'none' },
});
