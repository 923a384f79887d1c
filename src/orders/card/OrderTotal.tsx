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
      <View style={styles.sums}>
        <Text style={styles.totalText}>
          {'总计  '}
          <Text style={styles.price}>￥{item.total}</Text>
        </Text>
        {(item.fee || showsMissingFee) && (
          <Text style={styles.fee}>{`(配送费: ${item.fee || '0'})`}</Text>
        )}
      </View>
      <Text style={styles.status}>{item.status}</Text>
    </View>
  );
}
