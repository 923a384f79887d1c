import { StyleSheet, Text, type TextInputProps } from 'react-native';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, TEXT } from '../../ui/palette';

interface AmountDialogProps
  extends Pick<TextInputProps, 'placeholder' | 'keyboardType' | 'value' | 'onChangeText'> {
  title: string;
  /** What the amount is for. */
  text: string;
  onOk: () => boolean | Promise<boolean>;
  onClose: () => void;
}

/** Asks for one number. */
export function AmountDialog({ title, text, onOk, onClose, ...input }: AmountDialogProps) {
  return (
    <FormDialog title={title} onOk={onOk} onClose={onClose}>
      <Text style={styles.text}>{text}</Text>
      <DialogInput accessibilityLabel={title} autoFocus selectTextOnFocus {...input} />
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  text: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 19 },
});
