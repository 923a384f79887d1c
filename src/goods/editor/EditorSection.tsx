import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { COLORS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';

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

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
  head: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  title: { flex: 1, color: SHADE.ink, fontSize: TEXT.body, fontWeight: '600' },
  star: { color: SHADE.wrong },
});
