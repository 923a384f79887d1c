import { StyleSheet, View } from 'react-native';
import { SPACE } from '../../ui/palette';
import { RadioOption } from '../../ui/RadioOption';

interface RadioRowProps<Value> {
  options: readonly (readonly [value: Value, label: string])[];
  chosen: Value;
  onChoose: (value: Value) => void;
}

/** One of two or three answers. */
export function RadioRow<const Value>({ options, chosen, onChoose }: RadioRowProps<Value>) {
  return (
    <View accessibilityRole="radiogroup" style={styles.row}>
      {options.map(([value, label]) => (
        <RadioOption
          key={label}
          label={label}
          isChosen={value === chosen}
          onChoose={() => onChoose(value)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.xl },
});
