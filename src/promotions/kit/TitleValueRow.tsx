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
        {items.map((item, index) => {
          const itemValue = item.value || String(index);
          return (
            <ChoiceChip
              key={itemValue}
              label={item.title || itemValue}
              isChosen={itemValue === value}
              onPress={() => onChange(itemValue)}
            />
          );
        })}
      </ScrollView>
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  chips: { gap: SPACE.s },
});
