import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CARD, INK, SHADE, SPACE, TEXT } from '../palette';
import { SectionHead } from '../SectionHead';
import { LinkRow } from './LinkRow';

interface ValueRowProps {
  title: string;
  /** What is known or set: at the right, and spoken after the title. */
  value?: string;
  /** In place of title and value, where those are not enough. */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** A button unless told otherwise. */
  accessibilityRole?: 'link';
  /** Without it the row only tells. */
  onPress?: () => void;
  /** Stands after the title, as a `CountBadge`. */
  badge?: ReactNode;
  /** Stands in place of the value, as a picture. */
  children?: ReactNode;
}

/** A row of a menu or of settings: its title, what is set, and the way to it. */
export function ValueRow({
  title,
  value = '',
  accessibilityLabel = value.trim() ? `${title}，${value.trim()}` : title,
  onPress,
  badge,
  children,
  ...spoken
}: ValueRowProps) {
  const content = (
    <>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        {badge}
      </View>
      <View style={styles.value}>{children ?? <Text style={styles.text}>{value}</Text>}</View>
    </>
  );
  if (!onPress) {
    return (
      <View accessible accessibilityLabel={accessibilityLabel} style={styles.row}>
        {content}
      </View>
    );
  }
  return (
    <LinkRow {...spoken} accessibilityLabel={accessibilityLabel} onPress={onPress}>
      {content}
    </LinkRow>
  );
}

/** Rows that belong together, on a white card, under their heading if they need one. */
export function RowCard({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      {title && <SectionHead title={title} />}
      <View style={styles.card}>
        <View style={styles.rows}>{children}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
  card: { ...CARD, overflow: 'hidden' },
  /** The line under the last row falls off the card. */
  rows: { marginBottom: -1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, maxWidth: '70%' },
  title: { flexShrink: 1, color: INK.text, fontSize: TEXT.body },
  value: {
    flex: 1,
    minHeight: 56,
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingVertical: SPACE.s,
  },
  // An address without a blank breaks, too.
  text: { maxWidth: '100%', color: INK.secondary, fontSize: TEXT.body, textAlign: 'right' },
});
