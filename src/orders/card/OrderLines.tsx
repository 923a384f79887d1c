import { Text, View } from 'react-native';
import type { OverdueMeal } from '../overdueMeal';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';
import { useOverdueText } from './useOverdueText';

export interface OrderLine {
  name: string;
  value: string;
  look?: 'strong' | 'blue';
}

interface OrderLinesProps {
  lines: OrderLine[];
  order: OverdueMeal;
}

/** The facts of an order, line by line, spoken as one text. */
export function OrderLines({ lines, order }: OrderLinesProps) {
  const overdue = useOverdueText(order);
  const spoken = lines.map(({ name, value }) => `${name} ${value.trim() || '无'}`);
  if (overdue) spoken.push(overdue);
  return (
    <View accessible accessibilityLabel={spoken.join('。')}>
      {lines.map(({ name, value, look }) => (
        <Text key={name} style={[styles.line, look && styles[look]]} numberOfLines={8}>
          <Text style={styles.key}>{`${name} `}</Text>
          {value}
        </Text>
      ))}
      {overdue && <Text style={styles.overdue}>{overdue}</Text>}
    </View>
  );
}
