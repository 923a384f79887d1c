import { use, useEffect, useRef } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { lengthLimit } from '../../util/text';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { WindowShownContext } from './ModalLayer';

/** A line to type into, on the card of a dialog. */
export function DialogInput({ style, autoFocus, ...input }: TextInputProps) {
  const field = useRef<TextInput>(null);
  const isShown = use(WindowShownContext);
  useEffect(() => {
    if (autoFocus && isShown) field.current?.focus();
  }, [autoFocus, isShown]);
  return (
    <TextInput
      ref={field}
      placeholderTextColor={INK.placeholder}
      {...input}
      maxLength={lengthLimit(input.maxLength, input.value)}
      style={[styles.input, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: TOUCH,
    marginTop: SPACE.m,
    paddingHorizontal: SPACE.m,
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
    fontSize: TEXT.body,
    color: INK.text,
  },
});
