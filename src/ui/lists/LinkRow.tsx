import type { ReactNode } from 'react';
import { Image, Pressable, type PressableProps, StyleSheet } from 'react-native';
import { imageSourceMap } from '../images';
import { SHADE, SPACE } from '../palette';

interface LinkRowProps
  extends Pick<
    PressableProps,
    'accessibilityLabel' | 'accessibilityValue' | 'accessibilityHint' | 'onPress'
  > {
  children: ReactNode;
}

/** A row that leads further. */
export function LinkRow({ children, ...row }: LinkRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...row}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {children}
      <Image source={imageSourceMap.cell_right_arrow_next} style={styles.arrow} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  pressed: { backgroundColor: SHADE.ground },
  arrow: { width: 12, height: 12 },
});
