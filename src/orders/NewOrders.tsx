import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import type { OrderTab } from './orderTab';

/** The orders that came while somebody works on the list: a press shows them. Its room is always free. */
export function NewOrders({ tab: { orders, store } }: { tab: OrderTab }) {
  const { news } = useStore(orders.store.inPlace);
  const { mode, takeoutSegment, dineInSegment } = useStore(store);
  const segment = mode === 'takeout' ? takeoutSegment : dineInSegment;
  const text = NEW_ORDERS_COME_TO.includes(segment) ? `${news} 个新订单` : `${news} 条更新`;
  return (
    <View style={styles.room}>
      {news > 0 && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={text}
          accessibilityHint="显示在列表顶部"
          onPress={orders.showTop}
          style={styles.button}
        >
          <Text style={styles.text}>{text}</Text>
        </Pressable>
      )}
    </View>
  );
}

/** Orders come to the other segments once their next step is taken. */
const NEW_ORDERS_COME_TO = ['全部', '未完成', '待制作'];

const styles = StyleSheet.create({
  // As wide as the longest text, so that nothing beside it moves.
  room: { width: 132, alignItems: 'flex-end', justifyContent: 'center' },
  button: { minHeight: TOUCH, justifyContent: 'center', paddingHorizontal: SPACE.s },
  text: {
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.round,
    overflow: 'hidden',
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.small,
    fontWeight: '600',
  },
});
