import { use, useEffect, useRef } from 'react';
import { StyleSheet, type TextInput } from 'react-native';
import { lengthLimit } from '../../util/text';
import { CleanInput, type CleanInputProps } from '../forms/CleanInput';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { WindowShownContext } from './ModalLayer';

/** A line to type into, on the card of a dialog. */
export function DialogInput({ style, autoFocus, ...input }: CleanInputProps) {
  const field = useRef<TextInput>(null);
  const isShown = use(WindowShownContext);
  useEffect(() => {
    if (autoFocus && isShown) field.current?.focus();
  }, [autoFocus, isShown]);
  return (
    <CleanInput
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
