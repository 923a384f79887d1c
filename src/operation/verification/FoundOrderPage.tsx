import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { imageSourceMap } from '../../ui/images';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { FoundOrderCard } from './FoundOrderCard';
import { takenText } from './foundOrder';
import type { Verification, VerificationPage } from './verification';

/** One order with its dishes, and whether it was taken. */
export function FoundOrderPage({ model, panel }: PanelPageProps<Verification, VerificationPage>) {
  const { order, wasFoundByCode } = useStore(model.store);
  return (
    <TabPage title="订单验证详情" onBack={panel.back}>
      {order && (
        <ScrollView contentContainerStyle={styles.page}>
          {order.isTaken && (
            <View accessible accessibilityRole="alert" style={styles.taken}>
              <Image source={imageSourceMap.qiv_image_success_icon} style={styles.picture} />
              <Text style={styles.takenText}>{takenText(order)}</Text>
            </View>
          )}
          <FoundOrderCard
            order={order}
            showsGoods
            onHandOver={() => model.handOver(order, wasFoundByCode)}
          />
        </ScrollView>
      )}
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  taken: { alignItems: 'center', gap: SPACE.m, paddingVertical: SPACE.l },
  picture: { width: 64, height: 64, borderRadius: 32 },
  takenText: { fontSize: TEXT.title, fontWeight: '600', color: INK.text },
});
