import { StyleSheet, Text, View } from 'react-native';
import { CARD, INK, SPACE, TEXT } from '../../../ui/palette';

interface PlatformPromoFormBlockProps {
  title: string;
  subtitle?: string;
  headers: readonly string[];
  values: readonly (string | undefined)[];
  /** Stands below the figures. */
  tip?: string;
}

/** A few figures side by side, each under its heading. */
export function PlatformPromoFormBlock({
  title,
  subtitle,
  headers,
  values,
  tip = '',
}: PlatformPromoFormBlockProps) {
  return (
    <View style={styles.card}>
      <Text numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      {subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
      <View style={styles.columns}>
        {headers.map((header, index) => (
          <View key={header} style={styles.column}>
            <Text numberOfLines={5} style={styles.header}>
              {header}
            </Text>
            <Text numberOfLines={5} style={styles.value}>
              {values[index]}
            </Text>
          </View>
        ))}
      </View>
      {!!tip.trim() && <Text style={styles.tip}>{tip}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.m },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  subtitle: { color: INK.secondary, fontSize: TEXT.small },
  columns: { flexDirection: 'row', gap: SPACE.xs },
  column: { flex: 1, justifyContent: 'space-between', alignItems: 'center', gap: SPACE.xs },
  header: { color: INK.secondary, fontSize: TEXT.tiny, textAlign: 'center' },
  value: { color: INK.text, fontSize: TEXT.body, lineHeight: 21, textAlign: 'center' },
  tip: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
});
