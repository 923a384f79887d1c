import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { COLORS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface EditorSectionProps {
  title: string;
  isRequired?: boolean;
  /** Shown when one asks for an example. */
  example: string;
  addText?: string;
  onAdd?: () => void;
  children: ReactNode;
}

/** One of the lists of a dish under its heading, with the way to add to it. */
export function EditorSection({
  title,
  isRequired,
  example,
  addText,
  onAdd,
  children,
}: EditorSectionProps) {
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {isRequired && <Text style={styles.star}>* </Text>}
          {title}
        </Text>
        <TextLink
          label="查看示例"
          accessibilityLabel={`${title}，查看示例`}
          color={COLORS.textSecondary}
          onPress={() => showTip('示例', example)}
        />
        {addText && onAdd && <TextLink label={addText} onPress={onAdd} />}
      </View>
      {children}
    </View>
  );
}

interface TextLinkProps {
  label: string;
  accessibilityLabel?: string;
  color?: string;
  onPress: () => void;
}

/** A word beside a heading that does something. */
export function TextLink({
  label,
  accessibilityLabel = label,
  color = COLORS.primary,
  onPress,
}: TextLinkProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      <Text style={{ color, fontSize: TEXT.small }}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
  head: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  title: { flex: 1, color: SHADE.ink, fontSize: TEXT.body, fontWeight: '600' },
  star: { color: SHADE.wrong },
  link: { minWidth: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
