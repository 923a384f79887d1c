import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { INK, SPACE } from '../../ui/palette';
import { SectionHead } from '../../ui/SectionHead';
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
      <SectionHead title={title} isRequired={isRequired}>
        <TextLink
          label="查看示例"
          accessibilityLabel={`${title}，查看示例`}
          color={INK.secondary}
          onPress={() => showTip('示例', example)}
        />
        {addText && onAdd && <TextLink label={addText} onPress={onAdd} />}
      </SectionHead>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.s },
});
