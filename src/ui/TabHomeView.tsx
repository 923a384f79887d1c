import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PageHeader } from './PageHeader';
import { SHADE } from './palette';

/** The frame of a tab's home: the blue bar, and below it what the tab bar leaves free. */
export function TabHomeView({ title, children }: { title: string; children: ReactNode }) {
  const paddingBottom = useTabBarRoom();
  return (
    <View style={[styles.screen, { paddingBottom }]}>
      <PageHeader title={title} />
      {children}
    </View>
  );
}

/** What the shell's tab bar, which lies over the foot of the screen, takes from a tab's home. */
export function useTabBarRoom(): number {
  return 70 + useSafeAreaInsets().bottom;
}

/** For a list of a tab's home: what it tells below its rows stands right above the tab bar. */
export const TO_TAB_BAR = { marginBottom: -10 };

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: SHADE.page },
});
