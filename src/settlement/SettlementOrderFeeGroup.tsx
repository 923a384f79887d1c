import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { imageSourceMap } from '../ui/images';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import { SettlementDetailFeeRow } from './SettlementDetailFeeRow';
import type { SettlementFeeNode } from './settlementFeeNode';

/** A fee with the lines that it is made up of, which can be folded away. */
export function SettlementOrderFeeGroup({ group }: { group: SettlementFeeNode }) {
  const [isOpen, setIsOpen] = useState(group.bool_open);
  const { subItems } = group;
  return (
    <>
      {group.topDivide === '1' && <View style={styles.divider} />}
      <View style={styles.card}>
        <SettlementDetailFeeRow node={group} isHeader />
        {isOpen &&
          subItems.map((item, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: The lines of a settled order never move.
            <SettlementDetailFeeRow key={index} node={item} />
          ))}
        {subItems.length > 0 && (
          <Pressable
            accessibilityRole="button"
            accessibilityState={{ expanded: isOpen }}
            onPress={() => setIsOpen(!isOpen)}
            style={[styles.toggle, isOpen && styles.line]}
          >
            <Text style={styles.toggleText}>{isOpen ? '收起' : '展开'}</Text>
            <Image
              source={isOpen ? imageSourceMap.icon_arrow_up : imageSourceMap.icon_arrow_down}
              tintColor={INK.secondary}
              style={styles.arrow}
            />
          </Pressable>
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth, backgroundColor: COLORS.border },
  card: { ...CARD, paddingHorizontal: SPACE.l, paddingVertical: SPACE.s },
  toggle: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xs,
  },
  line: { marginTop: SPACE.xs, borderTopWidth: 1, borderTopColor: SHADE.line },
  toggleText: { fontSize: TEXT.small, color: INK.secondary },
  arrow: { width: 12, height: 12 },
});
