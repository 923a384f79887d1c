import type { ReactNode } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { Field, FieldInput } from '../../ui/forms/Field';
import { FormSection, type FormSectionProps } from '../../ui/forms/FormSection';
import { SPACE } from '../../ui/palette';

interface DocumentCardProps extends FormSectionProps {
  /** The photo, or both sides of a card beside each other. */
  photos: ReactNode;
}

/** A document of a form: its photos, and below them what it says. */
export function DocumentCard({ photos, children, ...head }: DocumentCardProps) {
  return (
    <FormSection {...head}>
      <View style={styles.photos}>{photos}</View>
      {children}
    </FormSection>
  );
}

interface DocumentLineProps extends Omit<TextInputProps, 'style'> {
  name: string;
  /** Of which document, for who cannot see the card around it: "营业执照". */
  of: string;
}

/** A line that was read, and that can be corrected. Names of companies take several rows. */
export function DocumentLine({ name, of, ...input }: DocumentLineProps) {
  return (
    <Field name={name}>
      <FieldInput
        accessibilityLabel={`${of}${name}`}
        placeholder={name}
        multiline
        submitBehavior="blurAndSubmit"
        {...input}
        style={styles.line}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  photos: { flexDirection: 'row', gap: SPACE.m, paddingVertical: SPACE.l },
  line: { paddingVertical: SPACE.m, textAlignVertical: 'center' },
});
