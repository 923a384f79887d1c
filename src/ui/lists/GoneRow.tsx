import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../palette';

/** A row that has left its list while somebody was at work: it keeps its place, and takes no press. */
export function GoneRow({ children }: { children: ReactNode }) {
  return (
    <View pointerEvents="none" accessible accessibilityLabel={WORD}>
      <View aria-hidden style={styles.row}>
        {children}
      </View>
      <View aria-hidden style={styles.cover}>
        <Text style={styles.word}>{WORD}</Text>
      </View>
    </View>
  );
}

const WORD = '已更新';

const styles = StyleSheet.create({
  row: { opacity: 0.35 },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  word: {
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
    borderRadius: RADIUS.round,
    overflow: 'hidden',
    backgroundColor: INK.secondary,
    color: SHADE.white,
    fontSize: TEXT.body,
    fontWeight: '600',
  },
});
