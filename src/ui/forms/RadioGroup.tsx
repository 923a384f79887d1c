import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { INK, SPACE, TEXT, TOUCH } from '../palette';
import { ShopFlowRadioIcon } from '../shopFlowIcons';

interface RadioGroupProps<Value> {
  options: readonly (readonly [value: Value, label: string])[];
  chosen: Value;
  onChoose: (value: Value) => void;
  /** What is spoken before each answer: its question. */
  spokenBefore?: string;
  /** Places the answers, which stand side by side. */
  style?: StyleProp<ViewStyle>;
}

/** One of a few answers. */
export function RadioGroup<const Value>({
  options,
  chosen,
  onChoose,
  spokenBefore = '',
  style,
}: RadioGroupProps<Value>) {
  return (
    <View accessibilityRole="radiogroup" style={[styles.group, style]}>
      {options.map(([value, label]) => (
        <Pressable
          key={label}
          accessibilityRole="radio"
          accessibilityLabel={spokenBefore + label}
          accessibilityState={{ checked: value === chosen }}
          onPress={() => onChoose(value)}
          style={styles.option}
        >
          <ShopFlowRadioIcon selected={value === chosen} />
          <Text style={styles.label}>{label}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexDirection: 'row', gap: SPACE.xl },
  option: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  label: { color: INK.text, fontSize: TEXT.body },
});
