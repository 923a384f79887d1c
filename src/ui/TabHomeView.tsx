import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PageHeader } from './PageHeader';
import { SHADE } from './palette';

/** The shell's tab bar lies over the foot of the screen. */
const TAB_BAR_ROOM = 70;

/** The frame of a tab's home: the blue bar, and below it what the tab bar leaves free. */
export function TabHomeView({ title, children }: { title: string; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { paddingBottom: TAB_BAR_ROOM + bottom }]}>
      <PageHeader title={title} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: SHADE.ground },
});
