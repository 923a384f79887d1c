import { StyleSheet, Text, View } from 'react-native';
import { INK, RADIUS, SHADE, SPACE, TEXT } from './palette';

/** A few words side by side, each on a ground of its own. They are read, not pressed. */
export function WordChips({ words }: { words: readonly string[] }) {
  return (
    <View style={styles.chips}>
      {words.map((word) => (
        <Text key={word} style={styles.chip}>
          {word}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
  chip: {
    paddingVertical: SPACE.xs,
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    color: INK.text,
    fontSize: TEXT.small,
  },
});
