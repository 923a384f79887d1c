import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { gradient } from './gradient';
import { NAV_HEADER_BACKGROUND, TOUCH } from './palette';

interface BlueBarProps extends Pick<ViewProps, 'style' | 'children'> {
  /** Has the ground of its page in place of the blue. */
  isLight?: boolean;
}

/** The blue row at the top of a screen, with the room above it that the status bar needs. */
export function BlueBar({ isLight = false, style, children }: BlueBarProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[!isLight && [styles.blue, GRADIENT], { paddingTop: top }]}>
      <View style={[styles.row, style]}>{children}</View>
    </View>
  );
}

const GRADIENT = gradient(`to bottom, #4F92FF, ${NAV_HEADER_BACKGROUND}`);

const styles = StyleSheet.create({
  blue: { backgroundColor: NAV_HEADER_BACKGROUND },
  row: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
