/*
 * Asks for a day or a time of day and answers through `onChange`, with a date only when the user
 * confirms. The field's text is the only state: the limits are put into the same form to be
 * compared with it, and `withFieldText` turns it back into a `Date` on confirming. The dialog
 * doesn't close itself; it stays until the parent stops rendering it.
 */
import type { AndroidNativeProps } from '@react-native-community/datetimepicker';
import { type CSSProperties, useState } from 'react';
import { Modal, Pressable, StyleSheet, Text, View } from 'react-native';
import { pad2, toDashDay } from '../util/days';

export interface DatePickerProps
  extends Omit<
    AndroidNativeProps,
    'onChange' | 'onValueChange' | 'onDismiss' | 'onNeutralButtonPress'
  > {
  onChange: (event: { type: 'set' | 'dismissed' }, date?: Date) => void;
}

/** The browser's own field for a date or a time, in a dialog like the phone's. */
export function DatePicker({
  value,
  mode = 'date',
  minimumDate,
  maximumDate,
  onChange,
}: DatePickerProps) {
  // Taken from `value` on mounting only; a later `value` doesn't replace what the field holds.
  const [text, setText] = useState(() => fieldText(value, mode));
  const earliest = minimumDate && fieldText(minimumDate, mode);
  const latest = maximumDate && fieldText(maximumDate, mode);
  // Zero-padded texts sort as their moments do: with a latest day of '2026-05-20', '2026-05-31' is
  // greater and refused, while the 20th itself passes. A cleared field gives an empty text, which
  // is refused too. `min` and `max` on the field don't suffice, as a browser still lets other
  // values be typed.
  const isAllowed = !!text && !(earliest && text < earliest) && !(latest && text > latest);
  const dismiss = () => onChange({ type: 'dismissed' });

  return (
    <Modal transparent animationType="fade" onRequestClose={dismiss}>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <input
            type={mode}
            aria-label={mode === 'time' ? '时间' : '日期'}
            style={fieldStyle}
            value={text}
            min={earliest}
            max={latest}
            onChange={({ target }) => setText(target.value)}
          />
          <View style={styles.buttons}>
            <DialogButton title="取消" onPress={dismiss} />
            <DialogButton
              title="确定"
              disabled={!isAllowed}
              onPress={() => onChange({ type: 'set' }, withFieldText(value, text))}
            />
          </View>
        </View>
      </View>
    </Modal>
  );
}

interface DialogButtonProps {
  title: string;
  disabled?: boolean;
  onPress: () => void;
}

function DialogButton({ title, disabled = false, onPress }: DialogButtonProps) {
  return (
    <Pressable
      style={[styles.button, disabled && styles.buttonDisabled]}
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
    >
      <Text style={styles.buttonText}>{title}</Text>
    </Pressable>
  );
}

function fieldText(date: Date, mode: 'date' | 'time'): string {
  return mode === 'time' ? `${pad2(date.getHours())}:${pad2(date.getMinutes())}` : toDashDay(date);
}

/** The given moment with the day, or the time of day, that the field holds. */
function withFieldText(moment: Date, text: string): Date {
  // The setters below change a date in place, and `moment` belongs to the caller.
  const date = new Date(moment);
  // '2026-05-20' becomes 2026, 5, 20, and '09:30' becomes 9, 30, 0.
  const [first = 0, second = 0, third = 0] = text.split(/[-:]/).map(Number);
  // A time clears the seconds; a day keeps the time of day. Year, month and day go into one call
  // because 31 May moved to June by its month alone would spill over into 1 July.
  if (text.includes(':')) date.setHours(first, second, 0, 0);
  else date.setFullYear(first, second - 1, third);
  return date;
}

const fieldStyle: CSSProperties = {
  font: 'inherit',
  fontSize: 17,
  height: 48,
  margin: 20,
  padding: '0 12px',
  border: '1px solid #E5E8EB',
  borderRadius: 8,
};

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  card: { width: 300, borderRadius: 12, backgroundColor: '#FFFFFF' },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: '#ECEEF2' },
  button: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
  buttonDisabled: { opacity: 0.4 },
  buttonText: { fontSize: 16, color: '#2B7CFF' },
});
