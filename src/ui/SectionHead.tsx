import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { type ImageKey, imageSourceMap } from './images';
import { INK, SHADE, SPACE, TEXT } from './palette';

export interface SectionHeadProps {
  title: string;
  /** Stands before the title. */
  icon?: ImageKey;
  /** Marked with a star: what stands below must be filled in. */
  isRequired?: boolean;
  /** Stands at the right of the title, as a `TextLink`. */
  children?: ReactNode;
}

/** The heading of a card, or of a part of a page. */
export function SectionHead({ title, icon, isRequired, children }: SectionHeadProps) {
  return (
    <View style={styles.head}>
      {icon && <Image source={imageSourceMap[icon]} style={styles.icon} />}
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
  icon: { width: 32, height: 32 },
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
