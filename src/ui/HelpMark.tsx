import { Image, Pressable, StyleSheet } from 'react-native';
import { showTip } from './dialogs';
import { imageSourceMap } from './images';

interface HelpMarkProps {
  text: string;
  /** The title of the explanation. */
  title?: string;
  /** What the mark is called when it is spoken: it says what is explained. */
  label: string;
  tintColor?: string;
}

/** A small question mark after a word. It explains the word when it is pressed. */
export function HelpMark({ text, title = '', label, tintColor }: HelpMarkProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={15}
      onPress={() => showTip(title, text)}
      style={styles.mark}
    >
      <Image source={imageSourceMap.account} tintColor={tintColor} style={styles.picture} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  mark: { padding: 1 },
  picture: { width: 14, height: 14 },
});
