import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { safeAsyncHandler } from './handlers';
import { COLORS, INK, SHADE, SPACE, TEXT, TOUCH } from './palette';

interface ButtonProps extends Omit<PressableProps, 'onPress' | 'style' | 'children'> {
  label: string;
  onPress: () => unknown;
  /**
   * Filled for what comes next, outlined for what one may do besides, soft for a small help beside a
   * field, text for the way out.
   */
  look?: 'filled' | 'outlined' | 'soft' | 'text';
  /** Small ones stand in cards and rows; they can be pressed a little beside their face, too. */
  size?: 'large' | 'small';
  /** Blue, unless the button does something of another kind: `SHADE.wrong` for what takes away. */
  color?: string;
  /** Shows a spinner and takes no press: what was pressed is being worked on. */
  busy?: boolean;
  disabled?: boolean;
  /** One of several that stand for a state each, and this is how it is. */
  isChosen?: boolean;
  /** Of the whole button: its place, its share of a row. */
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  /** Stands after the label. */
  children?: ReactNode;
}

export function Button({
  label,
  onPress,
  look = 'filled',
  size = 'large',
  color = look === 'filled' ? COLORS.primary : INK.link,
  busy = false,
  disabled = false,
  isChosen,
  style,
  labelStyle,
  children,
  ...rest
}: ButtonProps) {
  const ink = look === 'filled' ? SHADE.white : color;
  // Beside its word, the spinner would widen a small button, and push the rows below it away.
  const spinsOverLabel = busy && size === 'small';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ busy, disabled: disabled || busy, selected: isChosen }}
      {...rest}
      disabled={disabled || busy}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [
        styles.area,
        pressed && styles.pressed,
        disabled && !busy && styles.disabled,
        style,
      ]}
    >
      <View
        style={[
          styles.face,
          styles[size],
          look === 'filled' && { backgroundColor: color },
          look === 'soft' && { backgroundColor: `${color}14` },
          look === 'outlined' && { borderWidth: 1, borderColor: color },
        ]}
      >
        {busy && (
          <ActivityIndicator
            size="small"
            color={ink}
            style={spinsOverLabel && StyleSheet.absoluteFill}
          />
        )}
        <Text
          numberOfLines={2}
          adjustsFontSizeToFit
          minimumFontScale={0.85}
          style={[
            styles.label,
            size === 'small' && styles.smallLabel,
            { color: ink },
            labelStyle,
            spinsOverLabel && styles.hidden,
          ]}
        >
          {label}
        </Text>
        {children}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { minWidth: TOUCH, minHeight: TOUCH, justifyContent: 'center' },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
    paddingVertical: 2,
  },
  large: { minHeight: 48, borderRadius: 24, paddingHorizontal: SPACE.xl },
  small: { minHeight: 32, borderRadius: 16, paddingHorizontal: SPACE.m },
  label: { flexShrink: 1, fontSize: TEXT.title, fontWeight: '700', textAlign: 'center' },
  smallLabel: { fontSize: TEXT.small, fontWeight: '600' },
  hidden: { opacity: 0 },
});
