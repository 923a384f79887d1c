import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { createLoad } from '../../records/load';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { Loaded } from '../../ui/Loaded';
import { PullToRefresh } from '../../ui/lists/PullToRefresh';
import { usePull } from '../../ui/lists/usePull';
import { PageFooter } from '../../ui/PageFooter';
import { useReturn } from '../../ui/Place';
import { CARD, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { type KuaiqianProgressCard, readKuaiqianProgress } from './kuaiqianProgress';

/** Says where the application for the settlement account stands. */
export function OnboardingKuaiqianProgressScreen({ onBack }: { onBack: () => void }) {
  const [progress] = useState(() => createLoad(readKuaiqianProgress));
  const pull = usePull(progress.load);
  useEffect(() => void progress.load(), [progress]);
  useReturn(() => void progress.load());

  return (
    <TabPage title="进件进度" onBack={onBack}>
      <ScrollView refreshControl={<PullToRefresh {...pull} />} contentContainerStyle={styles.body}>
        <Loaded from={progress} loadingText="加载进件进度…">
          {({ card }) => (card ? <Card {...card} /> : <EmptyStateView title="暂无进度" />)}
        </Loaded>
      </ScrollView>
      <PageFooter>
        <Button look="outlined" label="返回结算统计" onPress={onBack} />
      </PageFooter>
    </TabPage>
  );
}

function Card({ title, desc, passed, statusLabel, failReason, shopName }: KuaiqianProgressCard) {
  const color = passed ? PASSED : WAITING;
  return (
    <>
      <View style={styles.card}>
        {!!shopName && (
          <View>
            <Text style={styles.label}>店铺</Text>
            <Text style={styles.shop}>{shopName}</Text>
          </View>
        )}
        <View>
          <Text style={styles.label}>{title}</Text>
          {!!desc && <Text style={styles.desc}>{desc}</Text>}
        </View>
      </View>
      <View style={styles.card}>
        <View style={styles.status}>
          <View style={[styles.dot, { backgroundColor: color }]} />
          <Text style={[styles.statusLabel, { color }]}>{statusLabel}</Text>
        </View>
        {!!failReason && (
          <View style={styles.failure}>
            <Text style={styles.label}>失败原因</Text>
            <Text style={styles.reason}>{failReason}</Text>
          </View>
        )}
      </View>
    </>
  );
}

const PASSED = '#1BA854';
const WAITING = '#FF7A2E';

const styles = StyleSheet.create({
  body: { flexGrow: 1, padding: SPACE.m, gap: SPACE.l },
  card: { ...CARD, padding: SPACE.l, gap: SPACE.m },
  label: { color: INK.secondary, fontSize: TEXT.small },
  shop: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  desc: { color: INK.secondary, fontSize: TEXT.body },
  status: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  dot: { width: 12, height: 12, borderRadius: RADIUS.round },
  statusLabel: { flex: 1, fontSize: TEXT.figure, fontWeight: '700' },
  failure: {
    alignItems: 'flex-start',
    gap: SPACE.s,
    padding: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.wrongGround,
  },
  reason: { color: SHADE.wrong, fontSize: TEXT.body, lineHeight: 22 },
});
