import { Children, type ReactNode } from 'react';
import { StyleSheet, Text, type TextInputProps, View } from 'react-native';
import { FieldInput } from '../../ui/Field';
import { RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';

/**
 * A sentence with gaps to fill in:
 *
 *   <GapSentence>
 *     满
 *     <Gap accessibilityLabel="门槛额" … />
 *     元
 *   </GapSentence>
 */
export function GapSentence({ children }: { children: ReactNode }) {
  return (
    <View style={styles.sentence}>
      {Children.map(children, (part) =>
        typeof part === 'string' ? <Text style={styles.words}>{part}</Text> : part,
      )}
    </View>
  );
}

export function Gap(input: TextInputProps) {
  return <FieldInput selectTextOnFocus {...input} style={styles.gap} />;
}

const styles = StyleSheet.create({
  sentence: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  words: { color: SHADE.ink, fontSize: TEXT.body },
  gap: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: SPACE.xs,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    textAlign: 'center',
  },
});
