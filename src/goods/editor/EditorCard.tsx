import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FieldCard } from '../../ui/forms/Field';
import { INK, SHADE, TEXT, TOUCH } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';

interface EditorCardProps {
  title: string;
  /** Without it the card must stay. */
  onRemove?: () => void;
  children: ReactNode;
}

/** One entry of a list: a specification, or a group of options. */
export function EditorCard({ title, onRemove, children }: EditorCardProps) {
  return (
    <FieldCard>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        {onRemove && (
          <TextLink
            label="删除"
            accessibilityLabel={`删除${title}`}
            color={SHADE.wrong}
            onPress={onRemove}
          />
        )}
      </View>
      {children}
    </FieldCard>
  );
}

const styles = StyleSheet.create({
  head: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  title: { color: INK.secondary, fontSize: TEXT.small, fontWeight: '600' },
});
