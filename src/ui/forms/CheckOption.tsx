import { Pressable, StyleSheet, Text } from 'react-native';
import { INK, SPACE, TEXT, TOUCH } from '../palette';
import { ShopFlowCheckIcon } from '../shopFlowIcons';

interface CheckOptionProps {
  label: string;
  accessibilityLabel?: string;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

/** A box to tick, and what the tick says. */
export function CheckOption({
  label,
  accessibilityLabel = label,
  isChecked,
  onChange,
}: CheckOptionProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ checked: isChecked }}
      onPress={() => onChange(!isChecked)}
      style={styles.option}
    >
      <ShopFlowCheckIcon selected={isChecked} size={20} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  label: { flexShrink: 1, color: INK.secondary, fontSize: TEXT.small },
});
