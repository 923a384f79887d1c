import { Text, type TextProps, View } from 'react-native';
import type { OrderItem } from '../orderItem';
import { goodsNotToMake } from '../orderRefund';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';
import { useOverdueText } from './useOverdueText';

export interface OrderLine {
  name: string;
  value: string;
  look?: 'strong' | 'blue' | 'wrong';
}

interface OrderLinesProps {
  lines: OrderLine[];
  order: OrderItem;
}

/** The facts of an order, line by line, spoken as one text. */
export function OrderLines({ lines: facts, order }: OrderLinesProps) {
  const overdue = useOverdueText(order);
  const notToMake = goodsNotToMake(order);
  const lines: OrderLine[] = notToMake
    ? [...facts, { name: '已退商品', value: notToMake, look: 'wrong' }]
    : facts;
  const spoken = lines.map(({ name, value }) => `${name} ${value.trim() || '无'}`);
  if (overdue) spoken.push(overdue);
  return (
    <View accessible accessibilityLabel={spoken.join('。')}>
      {lines.map(({ name, value, look }) => (
        <OrderFact key={name} name={name} value={value} look={look} numberOfLines={8} />
      ))}
      {overdue && <Text style={styles.overdue}>{overdue}</Text>}
    </View>
  );
}

/** The name of a fact, and beside it the fact, on as many lines as it takes. */
export function OrderFact({
  name,
  value,
  look,
  numberOfLines,
}: OrderLine & Pick<TextProps, 'numberOfLines'>) {
  return (
    <View style={styles.line}>
      <Text style={styles.key}>{name}</Text>
      <Text numberOfLines={numberOfLines} style={[styles.value, look && styles[look]]}>
        {value}
      </Text>
    </View>
  );
}
