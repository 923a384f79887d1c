import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { Button } from '../../ui/Button';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { SheetRow } from '../../ui/layers/SheetRow';
import { SPACE } from '../../ui/palette';

export interface CouponPickerItem {
  value: string;
  label: string;
  subtitle?: string;
}

interface CouponPickerSheetProps {
  title: string;
  items: readonly CouponPickerItem[];
  /** One tap decides, or one marks a choice and confirms it. */
  mode: 'tapCommit' | 'commitWithDone';
  /** Marked at first, where a choice is confirmed. */
  selectedValue?: string;
  onCommit: (value: string) => void;
  onRequestClose: () => void;
}

/** Asks for one of a list, in a sheet from below; open while drawn. */
export function CouponPickerSheet({
  title,
  items,
  mode,
  selectedValue = '',
  onCommit,
  onRequestClose,
}: CouponPickerSheetProps) {
  const { height } = useWindowDimensions();
  const isConfirmed = mode === 'commitWithDone';
  const [pending, setPending] = useState(isConfirmed ? selectedValue : '');

  function commit(value: string) {
    onCommit(value);
    onRequestClose();
  }

  return (
    <BottomSheet
      title={title}
      onClose={onRequestClose}
      style={{ maxHeight: Math.min(height * 0.72, 520) }}
    >
      <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.list}>
        {items.map(({ value, label, subtitle }, index) => (
          <SheetRow
            // biome-ignore lint/suspicious/noArrayIndexKey: two options may have the same value, and none moves
            key={index}
            label={label}
            subtitle={subtitle}
            isMarked={pending !== '' && value === pending}
            accessibilityState={{ selected: value === pending }}
            onPress={() => (isConfirmed ? setPending(value) : commit(value))}
          />
        ))}
      </ScrollView>
      {isConfirmed && (
        <Button
          label="完成"
          disabled={pending === ''}
          onPress={() => commit(pending)}
          style={styles.done}
        />
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1, maxHeight: 420 },
  done: { marginTop: SPACE.m, marginHorizontal: SPACE.l },
});
