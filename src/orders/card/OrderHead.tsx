import { Text, View } from 'react-native';
import { unbroken } from '../../util/text';
import type { OrderItem } from '../orderItem';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';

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
      <Text style={[styles.tag, { backgroundColor: tagColor }]}>{item.tag.trim()}</Text>
      <Text style={styles.orderNo}>
        {/* A wide blank: two numbers in a row would read as one. */}
        订单号：{item.orderNo}
        {'\u2003'}
        {unbroken(item.time).replace(' ', '\u00a0')}
      </Text>
    </View>
  );
}
