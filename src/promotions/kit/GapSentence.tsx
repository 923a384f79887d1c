import { Children, type ReactNode } from 'react';
import { StyleSheet, Text, type TextInputProps, View } from 'react-native';
import { FieldInput } from '../../ui/forms/Field';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';

interface GapSentenceProps {
  children: ReactNode;
  /** Belongs to the sentence and has no room in its line. */
  below?: ReactNode;
}

/**
 * A sentence with gaps to fill in:
 *
 *   <GapSentence>
 *     满
 *     <Gap accessibilityLabel="门槛额" … />
 *     元
 *   </GapSentence>
 */
export function GapSentence({ children, below }: GapSentenceProps) {
  return (
    <View style={styles.row}>
      <View style={styles.sentence}>
        {Children.map(children, (part) =>
          typeof part === 'string' ? <Text style={styles.words}>{part}</Text> : part,
        )}
      </View>
      {below}
    </View>
  );
}

/** What is typed is seen to its end: where the line has no room for that, the sentence goes on below. */
export function Gap(input: TextInputProps) {
  return <FieldInput selectTextOnFocus {...input} style={styles.gap} />;
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: 1, borderBottomColor: SHADE.line },
  sentence: {
    minHeight: 60,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: SPACE.xs,
    paddingVertical: SPACE.s,
  },
  words: { color: INK.text, fontSize: TEXT.body },
  gap: {
    flex: 1,
    // "128.50" in large letters.
    minWidth: 66,
    paddingHorizontal: 2,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    textAlign: 'center',
  },
});
