import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FieldCard } from '../../ui/Field';
import { SHADE, SPACE, TEXT } from '../../ui/palette';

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
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
      <FieldCard>{children}</FieldCard>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: SHADE.ink, fontSize: TEXT.body, fontWeight: '600' },
});
