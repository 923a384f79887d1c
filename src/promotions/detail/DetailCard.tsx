import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CARD, SHADE, SPACE, TEXT } from '../../ui/palette';

interface DetailCardProps {
  title?: string;
  children: ReactNode;
}

/** What belongs together in the detail of a promotion. */
export function DetailCard({ title, children }: DetailCardProps) {
  return (
    <View style={styles.card}>
      {title && <DetailTitle>{title}</DetailTitle>}
      {children}
    </View>
  );
}

export function DetailTitle({ children }: { children: string }) {
  return (
    <Text accessibilityRole="header" style={styles.title}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
  title: { color: SHADE.ink, fontSize: TEXT.body, fontWeight: '600' },
});
