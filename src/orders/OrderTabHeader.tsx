import { Pressable, StyleSheet, Text, View } from 'react-native';
import { BlueBar } from '../ui/BlueBar';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import type { OrderListMode } from './orderKind';

const MODES = [
  { mode: 'takeout', title: '外卖自提', hint: '查看外卖与自提订单' },
  { mode: 'dinein', title: '堂食点餐', hint: '查看堂食点餐订单' },
] as const;

interface OrderTabHeaderProps {
  mode: OrderListMode;
  onSelectMode: (mode: OrderListMode) => void;
  onOpenAdvanceOrders: () => void;
  onOpenQuery: () => void;
}

export function OrderTabHeader({
  mode,
  onSelectMode,
  onOpenAdvanceOrders,
  onOpenQuery,
}: OrderTabHeaderProps) {
  return (
    <BlueBar style={styles.row}>
      <PageButton title="预订单" hint="查看预订单" onPress={onOpenAdvanceOrders} />
      <View accessibilityRole="tablist" style={styles.switch}>
        {MODES.map(({ mode: ownMode, title, hint }) => {
          const isSelected = ownMode === mode;
          return (
            <Pressable
              key={ownMode}
              accessibilityRole="tab"
              accessibilityLabel={title}
              accessibilityHint={hint}
              accessibilityState={{ selected: isSelected }}
              onPress={() => onSelectMode(ownMode)}
              style={styles.mode}
            >
              <Text
                style={[styles.modeText, styles[ownMode], isSelected && styles.modeTextSelected]}
              >
                {title}
              </Text>
            </Pressable>
          );
        })}
      </View>
      <PageButton title="订单查询" hint="按订单号等方式查询订单" onPress={onOpenQuery} />
    </BlueBar>
  );
}

interface PageButtonProps {
  title: string;
  hint: string;
  onPress: () => void;
}

function PageButton({ title, hint, onPress }: PageButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityHint={hint}
      onPress={onPress}
      style={({ pressed }) => [styles.page, pressed && styles.pressed]}
    >
      <Text style={styles.text}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { gap: SPACE.s, paddingHorizontal: SPACE.m },
  text: { color: SHADE.white, fontSize: TEXT.body, fontWeight: '600' },
  page: { minWidth: 60, height: TOUCH, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  switch: {
    flexBasis: 190,
    flexShrink: 1,
    flexDirection: 'row',
  },
  // Higher than the half of the switch that it shows.
  mode: { flex: 1, height: TOUCH, justifyContent: 'center' },
  modeText: {
    borderWidth: 1,
    borderColor: SHADE.white,
    color: SHADE.white,
    fontSize: TEXT.small,
    lineHeight: 28,
    textAlign: 'center',
  },
  takeout: { borderTopLeftRadius: RADIUS.round, borderBottomLeftRadius: RADIUS.round },
  dinein: { borderTopRightRadius: RADIUS.round, borderBottomRightRadius: RADIUS.round },
  modeTextSelected: {
    backgroundColor: SHADE.white,
    color: INK.link,
    fontWeight: '700',
  },
});
