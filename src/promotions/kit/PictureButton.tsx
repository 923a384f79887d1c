import { Image, Pressable, StyleSheet } from 'react-native';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { thenHold } from '../../ui/layers/tappedPlace';
import { TOUCH } from '../../ui/palette';

interface PictureButtonProps {
  picture: ImageKey;
  /** What it does, as it is spoken. */
  label: string;
  /** Which one is meant, where several buttons are called the same. */
  about?: string;
  onPress: () => void;
  /** It takes its row out: the next one comes to stand there. */
  takesOut?: boolean;
}

/** A small button at the end of a row: adds one, or takes this one out. */
export function PictureButton({
  picture,
  label,
  about,
  onPress,
  takesOut = false,
}: PictureButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityValue={{ text: about }}
      onPress={takesOut ? thenHold(onPress) : onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Image source={imageSourceMap[picture]} style={styles.picture} />
    </Pressable>
  );
}

const PICTURE = 20;

const styles = StyleSheet.create({
  // The picture, not the room around it, ends where the row ends.
  button: {
    width: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: -(TOUCH - PICTURE) / 2,
  },
  pressed: { opacity: 0.6 },
  picture: { width: PICTURE, height: PICTURE },
});
