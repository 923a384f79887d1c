import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { INK, SPACE, TEXT } from './palette';

/**
 * `Fact`s with a bar between each two. Where there is no room for all, the next one stands below in one piece, and
 * without the bar.
 */
export function FactRow({ children }: { children: ReactNode }) {
  return (
    <View style={styles.frame}>
      <View style={styles.facts}>{children}</View>
    </View>
  );
}

export function Fact({ children }: { children: ReactNode }) {
  return <Text style={styles.fact}>{children}</Text>;
}

const BAR = 1;

const styles = StyleSheet.create({
  /** Each fact has its bar on the left. That of the first on a line lies outside, and is cut off. */
  frame: { marginTop: 2, overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', marginLeft: -SPACE.xs - BAR, rowGap: 2 },
  fact: {
    marginRight: SPACE.xs,
    paddingLeft: SPACE.xs,
    borderLeftWidth: BAR,
    borderLeftColor: INK.idle,
    color: INK.secondary,
    fontSize: TEXT.small,
    lineHeight: 16,
  },
});
