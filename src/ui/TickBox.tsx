import { Pressable, StyleSheet, Text } from 'react-native';
import { COLORS, SPACE, TEXT, TOUCH } from './palette';
import { ShopFlowAgreeIcon } from './shopFlowIcons';

interface TickBoxProps {
  label: string;
  isTicked: boolean;
  onChange: (isTicked: boolean) => void;
}

/** The box in front of what one agrees to. */
export function TickBox({ label, isTicked, onChange }: TickBoxProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      accessibilityState={{ checked: isTicked }}
      onPress={() => onChange(!isTicked)}
      style={styles.box}
    >
      <ShopFlowAgreeIcon checked={isTicked} size={18} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  label: { color: COLORS.textSecondary, fontSize: TEXT.small },
});
