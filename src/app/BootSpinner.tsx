import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { COLORS, SHADE } from '../ui/palette';

/** Fills the screen while the app is not ready to show one. */
export function BootSpinner({ label }: { label: string }) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      accessibilityHint="请稍候"
      style={styles.screen}
    >
      <ActivityIndicator size="large" color={COLORS.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: SHADE.page },
});
