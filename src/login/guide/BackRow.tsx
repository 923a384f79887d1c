import { Image, Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { useBackKey } from '../../ui/androidHardwareBack';
import { imageSourceMap } from '../../ui/images';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface BackRowProps {
  onBack: () => void;
  /** White, for a coloured ground. */
  light?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Leads back, as the back key does. */
export function BackRow({ onBack, light = false, style }: BackRowProps) {
  useBackKey(onBack);
  const color = light ? SHADE.white : INK.secondary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="返回"
      onPress={onBack}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, style]}
    >
      <Image source={imageSourceMap.icon_back} tintColor={color} style={styles.icon} />
      <Text style={[styles.text, { color }]}>返回</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'flex-start',
    minHeight: TOUCH,
    paddingRight: SPACE.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
  },
  pressed: { opacity: 0.6 },
  icon: { width: 18, height: 18 },
  text: { fontSize: TEXT.body },
});
