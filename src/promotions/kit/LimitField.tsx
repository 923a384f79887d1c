import { StyleSheet, Text, View } from 'react-native';
import { FieldBlock, FieldInput } from '../../ui/forms/Field';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { HelpMark } from '../../ui/HelpMark';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { PurchaseLimit } from './purchaseLimit';

interface LimitFieldProps {
  name: string;
  /** The number has a row of its own, where the name stands again. */
  repeatsName?: boolean;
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
  repeatsName,
  help,
  words = ['不限量', '限量'],
  placeholder = '请输入限购数量',
  limit,
  onChange,
}: LimitFieldProps) {
  const { isUnlimited, text } = limit;
  const number = !isUnlimited && (
    <FieldInput
      accessibilityLabel={name}
      placeholder={placeholder}
      keyboardType="number-pad"
      selectTextOnFocus
      value={text}
      onChangeText={(typed) => onChange({ ...limit, text: typed })}
      style={styles.input}
    />
  );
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
        {!repeatsName && number}
      </View>
      {repeatsName && number && (
        <View style={styles.row}>
          <Text style={styles.name}>{name}</Text>
          {number}
        </View>
      )}
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l },
  // Beside it, "请输入限购数量" is read to its end in large letters.
  name: { maxWidth: '42%', color: INK.text, fontSize: TEXT.body },
  input: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
});
