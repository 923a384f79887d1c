import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CARD, SPACE } from './palette';
import { SectionHead } from './SectionHead';

interface SectionCardProps {
  title?: string;
  /** Stands at the right of the title. */
  aside?: ReactNode;
  children: ReactNode;
}

/** What belongs together on a page, on a white card with its heading. */
export function SectionCard({ title, aside, children }: SectionCardProps) {
  return (
    <View style={styles.card}>
      {title && <SectionHead title={title}>{aside}</SectionHead>}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
});
