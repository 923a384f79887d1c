import {
  ActivityIndicator,
  Image,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { displayUri } from '../../platform/imagePicker';
import { BalancedText } from '../BalancedText';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../palette';

interface PhotoFrameProps extends Omit<PressableProps, 'style' | 'children'> {
  /** On this phone or on the web; empty without one. */
  photo: string;
  /** Says what is wanted while there is none. */
  hint?: string;
  /** Something is done with it. */
  busy: boolean;
  /** What became of it, over a corner of the photo. */
  state?: string;
  hasFailed?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Where a photo is, or will be. */
export function PhotoFrame({
  photo,
  hint,
  busy,
  state,
  hasFailed,
  style,
  ...button
}: PhotoFrameProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ busy }}
      {...button}
      style={({ pressed }) => [styles.frame, pressed && styles.pressed, style]}
    >
      {photo ? (
        <Image
          source={{ uri: displayUri(photo) }}
          // Whole: a number may have to be typed from it.
          resizeMode="contain"
          style={styles.photo}
        />
      ) : (
        <>
          <Text style={styles.plus}>+</Text>
          {!!hint && <BalancedText style={styles.hint}>{hint}</BalancedText>}
        </>
      )}
      {busy && (
        <View style={styles.busy}>
          <ActivityIndicator color={COLORS.primary} />
        </View>
      )}
      {!!state && <Text style={[styles.state, hasFailed && styles.failed]}>{state}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: {
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xs,
    padding: SPACE.m,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: COLORS.border,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.7 },
  photo: { ...StyleSheet.absoluteFill },
  plus: { color: COLORS.primary, fontSize: TEXT.figure, lineHeight: 26 },
  hint: { color: INK.secondary, fontSize: TEXT.small, textAlign: 'center' },
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
  state: {
    position: 'absolute',
    right: SPACE.xs,
    bottom: SPACE.xs,
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    backgroundColor: 'rgba(31, 39, 51, 0.6)',
    color: SHADE.white,
    fontSize: TEXT.tiny,
    overflow: 'hidden',
  },
  failed: { backgroundColor: SHADE.wrong },
});
