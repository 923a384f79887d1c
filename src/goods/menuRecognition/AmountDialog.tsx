import { useState } from 'react';
import { StyleSheet, Text, type TextInputProps } from 'react-native';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, TEXT } from '../../ui/palette';

interface AmountDialogProps extends Pick<TextInputProps, 'placeholder' | 'keyboardType'> {
  title: string;
  /** What the amount is for. */
  text: string;
  initial?: string;
  onOk: (typed: string) => boolean | Promise<boolean>;
  onClose: () => void;
}

/** Asks for one number. */
export function AmountDialog({
  title,
  text,
  initial = '',
  onOk,
  onClose,
  ...input
}: AmountDialogProps) {
  const [typed, setTyped] = useState(initial);
  return (
    <FormDialog title={title} onOk={() => onOk(typed)} onClose={onClose}>
      <Text style={styles.text}>{text}</Text>
      <DialogInput
        accessibilityLabel={title}
        autoFocus
        selectTextOnFocus
        value={typed}
        onChangeText={setTyped}
        {...input}
      />
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  text: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 19 },
});
