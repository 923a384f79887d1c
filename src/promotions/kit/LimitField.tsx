import { StyleSheet, View } from 'react-native';
import { FieldBlock, FieldInput } from '../../ui/forms/Field';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { HelpMark } from '../../ui/HelpMark';
import { RADIUS, SHADE, SPACE } from '../../ui/palette';
import type { PurchaseLimit } from './purchaseLimit';

interface LimitFieldProps {
  name: string;
  /** What the limit means. */
  help?: string;
  /** What the two answers are called. */
  words?: readonly [unlimited: string, limited: string];
  placeholder?: string;
  limit: PurchaseLimit;
  onChange: (limit: PurchaseLimit) => void;
}

/** Asks whether something is limited, and to how many. */
export function LimitField({
  name,
  help,
  words = ['不限量', '限量'],
  placeholder = '请输入限购数量',
  limit,
  onChange,
}: LimitFieldProps) {
  const { isUnlimited, text } = limit;
  return (
    <FieldBlock
      name={name}
      isRequired
      aside={help ? <HelpMark title={help} text="" label={`${name}，查看说明`} /> : undefined}
    >
      <View style={styles.row}>
        <RadioGroup
          options={[
            [true, words[0]],
            [false, words[1]],
          ]}
          chosen={isUnlimited}
          onChoose={(chosen) => onChange({ ...limit, isUnlimited: chosen })}
        />
        {!isUnlimited && (
          <FieldInput
            accessibilityLabel={name}
            placeholder={placeholder}
            keyboardType="number-pad"
            selectTextOnFocus
            value={text}
            onChangeText={(typed) => onChange({ ...limit, text: typed })}
            style={styles.input}
          />
        )}
      </View>
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l },
  input: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
});
