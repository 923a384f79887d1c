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

export function Gap(input: TextInputProps) {
  return <FieldInput selectTextOnFocus {...input} style={styles.gap} />;
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: 1, borderBottomColor: SHADE.line },
  sentence: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  words: { color: INK.text, fontSize: TEXT.body },
  gap: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 2,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    textAlign: 'center',
  },
});
