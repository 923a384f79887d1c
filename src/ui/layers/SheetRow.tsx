import { Pressable, type PressableProps, StyleSheet, Text } from 'react-native';
import { COLORS, INK, SHADE, SPACE, TEXT } from '../palette';

interface SheetRowProps extends Pick<PressableProps, 'onPress' | 'accessibilityState'> {
  label: string;
  subtitle?: string;
  isMarked?: boolean;
}

/** One of the choices that a sheet lists. */
export function SheetRow({ label, subtitle, isMarked = false, ...row }: SheetRowProps) {
  return (
    <Pressable
      {...row}
      accessibilityRole="button"
      accessibilityLabel={[label, subtitle].filter(Boolean).join('，')}
      style={({ pressed }) => [styles.row, (pressed || isMarked) && styles.marked]}
    >
      <Text style={styles.label}>{label}</Text>
      {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.border,
  },
  marked: { backgroundColor: SHADE.chosen },
  label: { color: INK.text, fontSize: TEXT.body },
  subtitle: { marginTop: 2, color: INK.secondary, fontSize: TEXT.small },
});
