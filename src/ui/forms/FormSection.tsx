import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '../palette';
import { SectionHead, type SectionHeadProps } from '../SectionHead';
import { FieldCard } from './Field';

export interface FormSectionProps extends Pick<SectionHeadProps, 'title' | 'icon'> {
  /** Stands at the right of the title. */
  aside?: ReactNode;
  children: ReactNode;
}

/** Fields on a card under their heading. */
export function FormSection({ aside, children, ...head }: FormSectionProps) {
  return (
    <View style={styles.section}>
      <SectionHead {...head}>{aside}</SectionHead>
      <FieldCard>{children}</FieldCard>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
});
