import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { INK, SHADE, SPACE, TEXT } from './palette';

interface SectionHeadProps {
  title: string;
  /** Marked with a star: what stands below must be filled in. */
  isRequired?: boolean;
  /** Stands at the right of the title, as a `TextLink`. */
  children?: ReactNode;
}

/** The heading of a card, or of a part of a page. */
export function SectionHead({ title, isRequired, children }: SectionHeadProps) {
  return (
    <View style={styles.head}>
      <Text accessibilityRole="header" style={styles.title}>
        {isRequired && <Text style={styles.star}>* </Text>}
        {title}
      </Text>
      <View style={styles.aside}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** Where both don't fit, the links stand under the title. */
  head: {
    minHeight: 28,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: SPACE.m,
  },
  title: { flexGrow: 1, flexShrink: 1, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  /** A link is as high as a finger needs it, and reaches out of the row. */
  aside: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    marginLeft: 'auto',
    marginVertical: -SPACE.s,
  },
  star: { color: SHADE.wrong },
});
