import { Pressable, StyleSheet, Text } from 'react-native';
import { SPACE, TOUCH } from '../../ui/palette';
import { SHOP_DECORATION } from './shopDecorationPalette';

interface DecPickerRowProps {
  label: string;
  /** Where several rows stand below one heading, each shows its own label. */
  isLabelShown?: boolean;
  /** What was chosen, if anything was. */
  value?: string;
  placeholder: string;
  onPress: () => void;
}

/** An answer that is chosen elsewhere. */
export function DecPickerRow({
  label,
  isLabelShown = false,
  value,
  placeholder,
  onPress,
}: DecPickerRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityValue={{ text: value || placeholder }}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {isLabelShown && <Text style={styles.label}>{label}</Text>}
      <Text style={[styles.value, !value && styles.placeholder, isLabelShown && styles.atRight]}>
        {value || placeholder}
      </Text>
      <Text style={styles.chevron}>›</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  value: { flex: 1, color: SHOP_DECORATION.text, fontSize: 16 },
  label: { color: SHOP_DECORATION.text, fontSize: 16 },
  atRight: { textAlign: 'right' },
  placeholder: { color: SHOP_DECORATION.textMuted },
  chevron: { color: SHOP_DECORATION.textMuted, fontSize: 22 },
  pressed: { opacity: 0.7 },
});
