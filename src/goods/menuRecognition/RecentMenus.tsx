import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MenuRecognitionJob } from '../../api/goods/menuRecognition';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { CARD, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionHead } from '../../ui/SectionHead';
import { jobStatusText } from './jobStatusText';
import type { MenuReader } from './menuReader';

/** The newest menu, read or still being read: one can go on with it, so no correction is lost. */
export function RecentMenus({ reader }: { reader: MenuReader }) {
  const { data: recent } = useStore(reader.recent.store);
  const newest = recent?.find(({ status }) => status !== 3) ?? recent?.[0];
  return (
    <View style={styles.section}>
      <SectionHead title="最近识别" />
      {recent?.length === 0 && (
        <View style={[styles.card, styles.none]}>
          <Text style={styles.sign}>☰</Text>
          <Text style={styles.facts}>暂无识别记录</Text>
        </View>
      )}
      {newest && <Entry job={newest} onPress={() => reader.open(newest)} />}
      <LoadFailure from={reader.recent} />
    </View>
  );
}

function Entry({ job, onPress }: { job: MenuRecognitionJob; onPress: () => void }) {
  const { imageUrls, createdAt, totalNum = '—', publishedNum = 0, status } = job;
  const uri = imageUrls?.[0];
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <Image source={{ uri }} style={styles.photo} />
      <View style={styles.main}>
        <Text style={styles.date}>{createdAt || '最近'}</Text>
        <Text style={styles.facts}>
          识别 {totalNum} 项 · 已上架 {publishedNum} 项 · {jobStatusText(status)}
        </Text>
      </View>
      <Text style={styles.facts}>›</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: SPACE.m, padding: SPACE.m },
  none: { flexDirection: 'column', paddingVertical: SPACE.xl },
  pressed: { opacity: 0.6 },
  sign: { color: INK.secondary, fontSize: 28 },
  photo: { width: 48, height: 48, borderRadius: RADIUS.small, backgroundColor: SHADE.line },
  main: { flex: 1, gap: SPACE.xs },
  date: { color: INK.text, fontSize: TEXT.body },
  facts: { color: INK.secondary, fontSize: TEXT.small },
});
