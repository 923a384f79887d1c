import { Text, View } from 'react-native';
import type { OrderItem } from '../orderItem';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';

interface OrderTotalProps {
  item: OrderItem;
  /** Whether an order without a delivery fee says so. */
  showsMissingFee?: boolean;
}

/** What the customer paid, and how far the order has come. */
export function OrderTotal({ item, showsMissingFee = true }: OrderTotalProps) {
  const spokenFee = item.fee ? `，含配送费 ${item.fee}` : '';
  return (
    <View
      accessible
      accessibilityLabel={`总计 ${item.total} 元${spokenFee}。订单状态 ${item.status}`}
      style={styles.total}
    >
      <Text style={styles.sum}>
        {'总计  '}
        <Text style={styles.price}>￥{item.total}</Text>
        {(item.fee || showsMissingFee) && (
          // On a small phone the fee stands below the sum, whole.
          <Text style={styles.fee}>{`  (配\u2060送\u2060费:\u00a0${item.fee || '0'})`}</Text>
        )}
      </Text>
      <Text style={styles.status}>{item.status}</Text>
    </View>
  );
}
