import { type Ref, useState } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

export interface CleanInputProps extends TextInputProps {
  /** Reaches the input itself. */
  ref?: Ref<TextInput>;
  /** What the form takes of the text. It must leave alone what is clean already. */
  clean?: (text: string) => string;
  /** So many characters of that it takes: the next one leaves at once. `maxLength` would cut "桌号：12" to 1. */
  most?: number;
}

/**
 * A field shows what is typed until one leaves it, while the form has it clean at once: a keyboard that
 * composes what one types writes it twice into a field that changes by itself.
 */
export function CleanInput({
  clean = asTyped,
  most,
  value = '',
  onChangeText,
  onBlur,
  ...input
}: CleanInputProps) {
  const [typed, setTyped] = useState(value);
  return (
    <TextInput
      {...input}
      value={clean(typed) === value ? typed : value}
      onChangeText={(text) => {
        setTyped(text);
        onChangeText?.(clean(text).slice(0, most));
      }}
      onBlur={(event) => {
        setTyped(value);
        onBlur?.(event);
      }}
    />
  );
}

const asTyped = (text: string) => text;
