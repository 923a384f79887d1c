import { FlatList, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { imageSourceMap } from '../../ui/images';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { FoundOrderCard } from './FoundOrderCard';
import { asTakenByShop, type FoundOrder } from './foundOrder';
import type { Verification, VerificationPage } from './verification';

/** What a pick-up code or a mobile number has found. */
export function FoundOrdersPage({ model, panel }: PanelPageProps<Verification, VerificationPage>) {
  const orders = useStore(model.store, (state) => state.orders);

  function show(order: FoundOrder) {
    model.show(order);
    panel.open({ name: 'detail' });
  }

  async function handOver(order: FoundOrder) {
    if ((await model.handOver(order, false)) && panel.isHere()) show(asTakenByShop(order));
  }

  return (
    <TabPage title="订单验证" onBack={panel.back}>
      <FlatList
        data={orders}
        keyExtractor={(order, index) => order.orderId || String(index)}
        renderItem={({ item }) => (
          <FoundOrderCard order={item} onOpen={() => show(item)} onHandOver={handOver} />
        )}
        ListEmptyComponent={
          <EmptyStateView
            title="暂无查询订单"
            subtitle="请先输入取餐码查询或通过「扫一扫验证取餐」核销"
            imageSource={imageSourceMap.empty_order_list}
            accessibilityLabel="核销列表暂无订单。请先输入取餐码查询或通过扫一扫验证取餐核销"
          />
        }
        initialNumToRender={12}
        windowSize={11}
        contentContainerStyle={styles.list}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, padding: SPACE.m, gap: SPACE.m },
});
