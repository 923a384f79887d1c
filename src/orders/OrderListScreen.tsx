import { useEffect, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigation, parseStoreProgressNavPayload } from '../session/navigationBus';
import { useIsHomeCovered, usePlace, useReturn } from '../ui/Place';
import { createPages, PageStack } from '../ui/pages';
import { SHADE } from '../ui/palette';
import { useTabBarRoom } from '../ui/TabHomeView';
import { TabHome } from '../ui/TabPage';
import { AdvanceOrdersPage } from './AdvanceOrdersPage';
import { createAdvanceOrders } from './advanceOrders';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';
import { OrderListView } from './OrderListView';
import type { OrderItem } from './orderItem';
import { createOrderTab } from './orderTab';
import { OrderQueryForm } from './query/OrderQueryForm';
import { OrderQueryResults } from './query/OrderQueryResults';
import { createOrderQuery } from './query/orderQuery';
import { RefundProgressScreen } from './refund/RefundProgressScreen';

type OrderPage =
  | { name: 'advanceOrders' | 'query' | 'queryResults' }
  | { name: 'refundProgress'; order: OrderItem };

/** The order tab. */
export function OrderListScreen() {
  const [tab] = useState(createOrderTab);
  const [booked] = useState(createAdvanceOrders);
  const [query] = useState(createOrderQuery);
  const [pages] = useState(() => createPages<OrderPage>());
  const [detailOrder, setDetailOrder] = useState<OrderItem>();
  const paddingBottom = useTabBarRoom();

  const { isShown } = usePlace();
  const isSeen = !useIsHomeCovered() && isShown;

  useEffect(() => tab.start(), [tab]);
  useEffect(() => tab.setSeen(isSeen), [tab, isSeen]);
  useReturn(tab.comeBack);
  // What was done with an order on a page may have brought it to the list below.
  useEffect(
    () =>
      pages.store.subscribe((open, before) => {
        if (open.length === 0 && before.length > 0) tab.comeBack();
      }),
    [pages, tab],
  );
  // Who follows a link to the orders wants to see them.
  useLayoutEffect(
    () =>
      navigation.listen((target) => {
        if (parseStoreProgressNavPayload(target).tab === 'home') pages.close();
      }),
    [pages],
  );

  return (
    <>
      <TabHome>
        <View style={[styles.home, { paddingBottom }]}>
          <OrderListView
            tab={tab}
            onOpenAdvanceOrders={() => pages.open({ name: 'advanceOrders' })}
            onOpenQuery={() => pages.open({ name: 'query' })}
            onShowDetail={setDetailOrder}
            onShowRefundProgress={(order) => pages.open({ name: 'refundProgress', order })}
          />
        </View>
      </TabHome>
      <PageStack
        pages={pages}
        views={{
          advanceOrders: (_, way) => (
            <AdvanceOrdersPage
              booked={booked}
              onShowDetail={(order) => {
                way.back();
                setDetailOrder(order);
              }}
              onBack={way.back}
            />
          ),
          query: (_, way) => (
            <OrderQueryForm
              query={query}
              onShowResults={() => way.open({ name: 'queryResults' })}
              onBack={way.back}
            />
          ),
          queryResults: (_, way) => (
            <OrderQueryResults
              query={query}
              onShowDetail={setDetailOrder}
              onShowRefundProgress={(order) => way.open({ name: 'refundProgress', order })}
              onBack={way.back}
            />
          ),
          refundProgress: ({ order }, way) => (
            <RefundProgressScreen order={order} onClose={way.back} />
          ),
        }}
      />
      <OrderGoodsDetailModal
        visible={detailOrder !== undefined}
        orderId={detailOrder?.id ?? null}
        orderNo={detailOrder?.orderNo ?? ''}
        remark={detailOrder?.remark}
        onClose={() => setDetailOrder(undefined)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1, backgroundColor: SHADE.page },
});
