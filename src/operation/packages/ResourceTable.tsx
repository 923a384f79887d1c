import { StyleSheet, Text, View } from 'react-native';
import type { PackageResource } from '../../api/packages/benefits';
import { CARD, INK, SHADE, SPACE, TEXT } from '../../ui/palette';

/** What a package puts out, and how much of it. */
export function ResourceTable({ resources }: { resources: readonly PackageResource[] }) {
  return (
    <View style={styles.card}>
      <View style={[styles.row, styles.head]}>
        <Text style={[styles.name, styles.heading]}>资源名称</Text>
        <Text style={[styles.value, styles.heading]}>投放总量</Text>
      </View>
      {resources.map(({ name, value }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two resources may have the same name
        <View key={index} accessible style={styles.row}>
          <Text numberOfLines={4} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.m,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
  },
  head: { borderTopWidth: 0, backgroundColor: SHADE.ground },
  heading: { color: INK.secondary, fontSize: TEXT.small },
  name: { flex: 1.4, color: INK.text, fontSize: TEXT.body },
  value: { flex: 0.6, color: INK.text, fontSize: TEXT.body, textAlign: 'center' },
});
