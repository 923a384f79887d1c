import { StyleSheet, Text, View } from 'react-native';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';

interface PromotionCardHeadProps {
  name: string;
  status: string;
  /** Without one, a promotion that runs is green. */
  statusColor?: string;
}

/** What a promotion is called, and where it stands. */
export function PromotionCardHead({
  name,
  status,
  statusColor = status === '已开始' ? '#94C162' : '#787878',
}: PromotionCardHeadProps) {
  return (
    <View style={styles.head}>
      <Text style={styles.name}>{name}</Text>
      <Text numberOfLines={1} style={[styles.status, { color: statusColor }]}>
        {status}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    gap: SPACE.m,
    marginBottom: SPACE.xs,
    paddingBottom: SPACE.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: SHADE.line,
  },
  name: { flex: 1, color: INK.text, fontSize: TEXT.body, lineHeight: 20, fontWeight: '600' },
  status: { fontSize: TEXT.body, lineHeight: 20, fontWeight: '700' },
});
