import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  View,
} from 'react-native';
import { SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SHOP_DECORATION } from './shopDecorationPalette';

interface DecFieldProps {
  label: string;
  /** Marked with a star. */
  required?: boolean;
  hint?: string;
  children: ReactNode;
}

/** What a page of the decoration asks for, and below it the answer. */
export function DecField({ label, required = false, hint, children }: DecFieldProps) {
  return (
    <View style={styles.field}>
      <Text style={styles.label}>
        {label}
        {required && <Text style={styles.star}> *</Text>}
      </Text>
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
      {children}
    </View>
  );
}

export function DecTextInput({ style, ...input }: TextInputProps) {
  return (
    <TextInput
      placeholderTextColor={SHOP_DECORATION.hint}
      {...input}
      style={[styles.input, input.multiline && styles.tall, style]}
    />
  );
}

export function DecProgress({ text }: { text: string }) {
  return (
    <View style={styles.progress}>
      <ActivityIndicator color={SHOP_DECORATION.primary} />
      <Text style={styles.progressText}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    paddingVertical: SPACE.l,
    gap: SPACE.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: SHOP_DECORATION.divider,
  },
  label: { color: SHOP_DECORATION.text, fontSize: TEXT.body, fontWeight: '700' },
  star: { color: SHOP_DECORATION.primary },
  hint: {
    color: SHOP_DECORATION.textMuted,
    fontSize: TEXT.small,
    lineHeight: 18,
    fontWeight: '600',
  },
  input: { minHeight: TOUCH, color: SHOP_DECORATION.text, fontSize: 16 },
  tall: { minHeight: 72, lineHeight: 24, textAlignVertical: 'top' },
  progress: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
  },
  progressText: { color: SHOP_DECORATION.textSecondary, fontSize: TEXT.small },
});
