import { Text, View } from 'react-native';
import type { OrderItem } from '../orderItem';
import { PICK_UP, pickUpOf } from '../orderKind';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';
import { useOverdueText } from './useOverdueText';

interface OrderHeadProps {
  item: OrderItem;
  tagColor: string;
  /** Whether the head stands on a grey band of its own. */
  band?: boolean;
}

/** Which order this is: kind and pick-up number, order number, time. */
export function OrderHead({ item, tagColor, band = true }: OrderHeadProps) {
  return (
    <View
      accessible
      accessibilityLabel={`${item.tag}，订单号 ${item.orderNo}，${item.time}`}
      style={[styles.head, band && styles.headBand]}
    >
      <View style={styles.headFacts}>
        <Text style={[styles.tag, { backgroundColor: tagColor }]}>{item.tag.trim()}</Text>
        <Text style={styles.time}>{item.time}</Text>
        <Text style={styles.orderNo}>订单号：{item.orderNo}</Text>
      </View>
      {band && pickUpOf(item.raw) !== PICK_UP.dineIn && <Overdue item={item} />}
    </View>
  );
}

/** How long the meal is late. The room for it is there before, so that no card grows under a hand. */
function Overdue({ item }: Pick<OrderHeadProps, 'item'>) {
  const text = useOverdueText(item);
  return (
    // It is spoken with the other facts of the order.
    <Text aria-hidden style={[styles.overdue, !text && styles.inTime]}>
      {(text ?? '出餐已超时00:00:00').replace(/(?=\d+:)/, '\n')}
    </Text>
  );
}
