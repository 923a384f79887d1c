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
  return 60 + useSafeAreaInsets().bottom;
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: SHADE.page },
});
