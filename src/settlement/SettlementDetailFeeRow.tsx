import { Image, StyleSheet, Text, View } from 'react-native';
import { HelpMark } from '../ui/HelpMark';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../ui/palette';
import { leadingInt } from '../util/numbers';
import { isBlank, isRemoteHttpUrl } from '../util/text';
import { feeColor, type SettlementFeeNode } from './settlementFeeNode';

interface SettlementDetailFeeRowProps {
  node: SettlementFeeNode;
  /** The line that a card is about, larger than those under it. */
  isHeader?: boolean;
}

/** A fee: what it is for on the left, how much on the right. */
export function SettlementDetailFeeRow({ node, isHeader = false }: SettlementDetailFeeRowProps) {
  const { title, subTitle, titleTip, value, desc, number, icon = '', orderShortNum } = node;
  const type = [isHeader && styles.header, node.bold === '1' && styles.bold];
  return (
    <View style={styles.row}>
      {isRemoteHttpUrl(icon) && (
        <Image source={{ uri: icon.trim() }} resizeMode="cover" style={styles.icon} />
      )}
      <View style={styles.words}>
        <View style={styles.title}>
          <Text style={[styles.text, type, { color: feeColor(node.titleColor) }]}>{title}</Text>
          {node.isShowDesc === '1' && !isBlank(desc) && (
            <HelpMark label={`${title}说明`} text={desc ?? ''} />
          )}
        </View>
        {!isBlank(subTitle) && (
          <Text numberOfLines={3} style={styles.note}>
            {subTitle}
          </Text>
        )}
        {!isBlank(titleTip) && (
          <Text numberOfLines={3} style={styles.tip}>
            {titleTip}
          </Text>
        )}
      </View>
      <View style={styles.amount}>
        {(leadingInt(number) ?? 0) > 0 && <Text style={styles.note}>x{number}</Text>}
        {!isBlank(orderShortNum) && <Text style={styles.tag}>#{orderShortNum?.trim()}</Text>}
        <Text
          numberOfLines={2}
          style={[styles.text, styles.value, type, { color: feeColor(node.valueColor) }]}
        >
          {value}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.s },
  icon: { width: 30, height: 30, borderRadius: RADIUS.small },
  words: { flex: 1, gap: 2 },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  text: { flexShrink: 1, fontSize: 14 },
  header: { fontSize: 16 },
  bold: { fontWeight: '600' },
  note: { fontSize: TEXT.small, color: INK.secondary, fontVariant: ['tabular-nums'] },
  tip: { fontSize: TEXT.tiny, color: INK.secondary },
  amount: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: SPACE.s,
    maxWidth: '55%',
  },
  tag: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
    backgroundColor: SHADE.ground,
    color: INK.secondary,
    fontSize: TEXT.tiny,
  },
  value: { textAlign: 'right', fontVariant: ['tabular-nums'] },
});
