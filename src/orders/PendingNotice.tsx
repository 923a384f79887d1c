import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../ui/BalancedText';
import { COLORS, INK, SPACE, TEXT } from '../ui/palette';

interface PendingNoticeProps {
  spoken: string;
  children: ReactNode;
}

/** The band above a list of the pending tab: how much waits, and what to do about it. */
export function PendingNotice({ spoken, children }: PendingNoticeProps) {
  return (
    <View accessible accessibilityLabel={spoken} style={styles.band}>
      {children}
    </View>
  );
}

export function NoticeLine({ children }: { children: ReactNode }) {
  return <BalancedText style={styles.text}>{children}</BalancedText>;
}

/** What must not be overlooked in a notice. */
export function NoticeMark({ children }: { children: ReactNode }) {
  return <Text style={styles.mark}>{children}</Text>;
}

const styles = StyleSheet.create({
  band: {
    minHeight: 55,
    justifyContent: 'center',
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.s,
    backgroundColor: '#FFF8EE',
  },
  text: {
    color: INK.secondary,
    fontSize: TEXT.small,
    lineHeight: 18,
    textAlign: 'center',
  },
  mark: { color: COLORS.primary, fontWeight: '700' },
});
