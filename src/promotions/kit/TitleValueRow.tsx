import { ScrollView, StyleSheet } from 'react-native';
import type { PromotionConfigOption } from '../../api/promotions/promotionActConfig';
import { ChoiceChip } from '../../ui/ChoiceChip';
import { FieldBlock } from '../../ui/forms/Field';
import { SPACE } from '../../ui/palette';

interface TitleValueRowProps {
  label: string;
  items: readonly PromotionConfigOption[];
  value: string;
  onChange: (value: string) => void;
}

/** A short list of choices side by side. */
export function TitleValueRow({ label, items, value, onChange }: TitleValueRowProps) {
  if (items.length === 0) return null;
  return (
    <FieldBlock name={label} isRequired>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {items.map((item) => (
          <ChoiceChip
            key={item.value}
            label={item.title || item.value}
            isChosen={item.value === value}
            onPress={() => onChange(item.value)}
          />
        ))}
      </ScrollView>
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  chips: { gap: SPACE.s },
});
