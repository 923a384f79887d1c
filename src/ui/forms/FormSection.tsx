import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '../palette';
import { SectionHead } from '../SectionHead';
import { FieldCard } from './Field';

interface FormSectionProps {
  title: string;
  /** Stands at the right of the title. */
  aside?: ReactNode;
  children: ReactNode;
}

/** Fields on a card under their heading. */
export function FormSection({ title, aside, children }: FormSectionProps) {
  return (
    <View style={styles.section}>
      <SectionHead title={title}>{aside}</SectionHead>
      <FieldCard>{children}</FieldCard>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
});
