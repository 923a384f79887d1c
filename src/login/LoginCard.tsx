import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CARD, SPACE } from '../ui/palette';

/** The white card that holds the fields of a login page. */
export function LoginCard({ children }: { children: ReactNode }) {
  return <View style={styles.card}>{children}</View>;
}

const styles = StyleSheet.create({
  card: {
    ...CARD,
    marginTop: SPACE.xl,
    marginBottom: SPACE.s,
    paddingHorizontal: SPACE.l,
    paddingTop: SPACE.xs,
    paddingBottom: SPACE.l,
  },
});
