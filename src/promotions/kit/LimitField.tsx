import { StyleSheet, View } from 'react-native';
import { FieldBlock, FieldInput } from '../../ui/Field';
import { HelpMark } from '../../ui/HelpMark';
import { RADIUS, SHADE, SPACE } from '../../ui/palette';
import type { PurchaseLimit } from './purchaseLimit';
import { RadioRow } from './RadioRow';

interface LimitFieldProps {
  name: string;
  /** What the limit means. */
  help?: string;
  limit: PurchaseLimit;
  onChange: (limit: PurchaseLimit) => void;
}

/** Asks whether something is limited, and to how many. */
export function LimitField({ name, help, limit, onChange }: LimitFieldProps) {
  const { isUnlimited, text } = limit;
  return (
    <FieldBlock
      name={name}
      isRequired
      aside={help ? <HelpMark title={help} text="" label={`${name}，查看说明`} /> : undefined}
    >
      <View style={styles.row}>
        <RadioRow
          options={[
            [true, '不限量'],
            [false, '限量'],
          ]}
          chosen={isUnlimited}
          onChoose={(chosen) => onChange({ ...limit, isUnlimited: chosen })}
        />
        {!isUnlimited && (
          <FieldInput
            accessibilityLabel={name}
            placeholder="请输入限购数量"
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
