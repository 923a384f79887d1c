import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { lengthLimit } from '../../util/text';
import { CARD, INK, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { CleanInput, type CleanInputProps } from './CleanInput';

interface FieldProps {
  name: string;
  /** Marked with a star: it must be filled in. */
  isRequired?: boolean;
  /** Stands beside the name, as a help mark. */
  aside?: ReactNode;
  children?: ReactNode;
}

/** A row of a form: what is asked for, and at its right the answer. */
export function Field({ name, isRequired, aside, children }: FieldProps) {
  return (
    <View style={styles.field}>
      <View style={styles.head}>
        <FieldName name={name} isRequired={isRequired} />
        {aside}
      </View>
      <View style={styles.value}>{children}</View>
    </View>
  );
}

/** As `Field`, for an answer that needs the whole width: it stands below its name. */
export function FieldBlock({ name, isRequired, aside, children }: FieldProps) {
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <FieldName name={name} isRequired={isRequired} />
        {aside}
      </View>
      {children}
    </View>
  );
}

function FieldName({ name, isRequired }: Pick<FieldProps, 'name' | 'isRequired'>) {
  return (
    <Text style={styles.name}>
      {isRequired && <Text style={styles.star}>* </Text>}
      {name}
    </Text>
  );
}

interface FieldInputProps extends CleanInputProps {
  /** Stands after what is typed: 元. */
  unit?: string;
}

export function FieldInput({ unit, style, ...input }: FieldInputProps) {
  const field = (
    <CleanInput
      placeholderTextColor={INK.placeholder}
      {...input}
      maxLength={lengthLimit(input.maxLength, input.value)}
      style={[styles.input, unit && styles.beforeUnit, style]}
    />
  );
  if (!unit) return field;
  return (
    <View style={styles.measured}>
      {field}
      <Text style={styles.unit}>{unit}</Text>
    </View>
  );
}

interface FieldButtonProps {
  accessibilityLabel: string;
  /** What was chosen, if anything was. */
  text?: string;
  placeholder: string;
  onPress: () => void;
  /** Of the answer, which stands at the right. */
  style?: StyleProp<TextStyle>;
}

/** An answer that is chosen, not typed. */
export function FieldButton({ text, placeholder, style, ...button }: FieldButtonProps) {
  return (
    <Pressable {...button} accessibilityRole="button" style={styles.button}>
      <Text style={[styles.text, !text && styles.placeholder, style]}>
        {/* The arrow never stands alone on the next line. */}
        {`${text || placeholder}\u00a0›`}
      </Text>
    </Pressable>
  );
}

/** Fields that belong together, on a white card. */
export function FieldCard({ children }: { children: ReactNode }) {
  return (
    <View style={styles.card}>
      <View style={styles.fields}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, paddingHorizontal: SPACE.l, overflow: 'hidden' },
  /** The line under the last field falls off the card. */
  fields: { marginBottom: -1 },
  field: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.l,
    // An answer of two lines keeps off the line below; one that is pressed fills the row as it is.
    paddingVertical: SPACE.xs,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  block: {
    paddingTop: SPACE.l,
    paddingBottom: SPACE.m,
    gap: SPACE.s,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  head: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  name: { flexShrink: 1, paddingVertical: SPACE.xs, color: INK.text, fontSize: TEXT.body },
  star: { color: SHADE.wrong },
  value: { flex: 1, minWidth: 72 },
  input: {
    minWidth: 0,
    minHeight: TOUCH,
    color: INK.text,
    fontSize: TEXT.body,
    textAlign: 'right',
  },
  measured: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  beforeUnit: { flex: 1 },
  unit: { color: INK.text, fontSize: TEXT.body },
  button: { minHeight: TOUCH, justifyContent: 'center', paddingVertical: SPACE.s },
  text: { color: INK.text, fontSize: TEXT.body, textAlign: 'right' },
  placeholder: { color: INK.placeholder },
});
