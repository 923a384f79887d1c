import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CARD, SHADE, SPACE, TEXT } from '../../ui/palette';

interface OneClickSectionProps {
  title: string;
  /** Stands at the right of the title. */
  aside?: ReactNode;
  children: ReactNode;
}

/** A card with its heading inside. */
export function OneClickSection({ title, aside, children }: OneClickSectionProps) {
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.m, gap: SPACE.m },
  head: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  title: { color: SHADE.ink, fontSize: TEXT.body, fontWeight: '600' },
});
