import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CleanInput, type CleanInputProps } from '../ui/forms/CleanInput';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../ui/palette';

interface LoginFieldProps extends CleanInputProps {
  label: string;
  /** Stands at the right end of the input. */
  children?: ReactNode;
}

/** One line of a login card: the label over the input, with a hairline under both. */
export function LoginField({ label, children, ...input }: LoginFieldProps) {
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.row}>
        <CleanInput
          accessibilityLabel={label}
          placeholderTextColor={INK.placeholder}
          {...input}
          style={styles.input}
        />
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    paddingTop: SPACE.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: COLORS.border,
  },
  label: { fontSize: TEXT.small, color: INK.secondary },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: TOUCH,
    paddingVertical: SPACE.s,
    paddingHorizontal: 0,
    fontSize: TEXT.title,
    color: INK.text,
    outlineWidth: 0,
  },
});
