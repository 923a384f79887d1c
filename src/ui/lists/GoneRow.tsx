import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../palette';

interface GoneRowProps {
  onPress?: () => void;
  children: ReactNode;
}

/**
 * A row that has left its list while somebody was at work. It keeps its place, and nothing can be done with
 * it any more: a press anywhere on it clears such rows away.
 */
export function GoneRow({ onPress, children }: GoneRowProps) {
  return (
    <View>
      <View aria-hidden pointerEvents="none" style={styles.row}>
        {children}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={WORD}
        accessibilityHint="刷新列表"
        onPress={onPress}
        style={styles.cover}
      >
        <Text style={styles.word}>{WORD}</Text>
      </Pressable>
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
