import { Text, View } from 'react-native';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';

export interface OrderLine {
  name: string;
  value: string;
  look?: 'strong' | 'blue';
}

interface OrderLinesProps {
  lines: OrderLine[];
  /** How long the meal is overdue. */
  timeout?: string;
}

/** The facts of an order, line by line, spoken as one text. */
export function OrderLines({ lines, timeout }: OrderLinesProps) {
  const spoken = lines.map(({ name, value }) => `${name} ${value.trim() || '无'}`);
  if (timeout) spoken.push(timeout);
  return (
    <View accessible accessibilityLabel={spoken.join('。')}>
      {lines.map(({ name, value, look }) => (
        <View key={name} style={styles.line}>
          <Text style={styles.key}>{`${name} `}</Text>
          <Text style={[styles.value, look && styles[look]]} numberOfLines={8}>
            {value}
          </Text>
        </View>
      ))}
      {timeout && <Text style={styles.overdue}>{timeout}</Text>}
    </View>
  );
}
