import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SHADE, SPACE } from './palette';

/** What a page is there for, always in reach below its content. */
export function PageFooter({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.footer, { paddingBottom: SPACE.m + bottom }]}>{children}</View>;
}

const styles = StyleSheet.create({
  footer: {
    paddingTop: SPACE.m,
    paddingHorizontal: SPACE.l,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
});
