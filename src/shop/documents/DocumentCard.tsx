import type { ReactNode } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { Field, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { SPACE } from '../../ui/palette';

interface DocumentCardProps {
  title: string;
  /** Stands at the right of the title. */
  aside?: ReactNode;
  /** The photo, or both sides of a card beside each other. */
  photos: ReactNode;
  /** What the document says, line by line. */
  children?: ReactNode;
}

/** A document of a form: its photos, and below them what it says. */
export function DocumentCard({ title, aside, photos, children }: DocumentCardProps) {
  return (
    <FormSection title={title} aside={aside}>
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
        placeholder="请输入"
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
