import { Pressable, StyleSheet, Text } from 'react-native';
import { SHADE, SPACE, TEXT, TOUCH } from './palette';
import { ShopFlowRadioIcon } from './shopFlowIcons';

interface RadioOptionProps {
  label: string;
  isChosen: boolean;
  onChoose: () => void;
}

/** One of a few answers that stand side by side. */
export function RadioOption({ label, isChosen, onChoose }: RadioOptionProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ checked: isChosen }}
      onPress={onChoose}
      style={styles.option}
    >
      <ShopFlowRadioIcon selected={isChosen} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  label: { color: SHADE.ink, fontSize: TEXT.body },
});
