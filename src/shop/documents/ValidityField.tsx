import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { DocumentFields } from '../../api/documents/documentFields';
import { LONG_TERM } from '../../api/documents/documentValidity';
import { showOptions } from '../../ui/actionSheet';
import { AppDateTimePicker } from '../../ui/calendar/AppDateTimePicker';
import { Field, FieldButton } from '../../ui/forms/Field';
import { INK, TEXT } from '../../ui/palette';
import { toDashDay } from '../../util/days';

interface ValidityFieldProps extends Partial<Pick<DocumentFields, 'begin' | 'end'>> {
  name: string;
  /** Whose validity it is, for who cannot see the card around it: "营业执照". */
  of: string;
  isReadOnly?: boolean;
  /** Who chooses a date begins to look a year from now, not with the one that stands there, or today. */
  beginsInAYear?: boolean;
  /** Gets a date, or "长期". */
  onChoose: (end: string) => void;
}

/** Until when a document is valid. The merchant chooses a date, or says that it has no end. */
export function ValidityField({
  name,
  of,
  begin = '',
  end = '',
  isReadOnly = false,
  beginsInAYear = false,
  onChoose,
}: ValidityFieldProps) {
  const [isPicking, setIsPicking] = useState(false);
  const text = validityText(begin, end);

  function choose() {
    showOptions('请选日期类型', [
      { label: '证件有效期', onPress: () => setIsPicking(true) },
      { label: '长期有效', isChosen: end === LONG_TERM, onPress: () => onChoose(LONG_TERM) },
    ]);
  }

  return (
    <Field name={name}>
      {isReadOnly ? (
        <Text style={styles.fixed}>{text || '未填写'}</Text>
      ) : (
        <FieldButton
          accessibilityLabel={`${of}${name}，${text || '请选择'}`}
          text={text}
          placeholder="请选择"
          onPress={choose}
        />
      )}
      {isPicking && (
        <AppDateTimePicker
          value={beginsInAYear ? inAYear() : (dateOf(end) ?? new Date())}
          onChange={({ type }, date) => {
            setIsPicking(false);
            if (type === 'set' && date) onChoose(toDashDay(date));
          }}
        />
      )}
    </Field>
  );
}

function validityText(begin: string, end: string): string {
  if (begin && end) return `${begin} 至 ${end}`;
  return end === LONG_TERM ? '长期有效' : end;
}

function dateOf(end: string): Date | undefined {
  const [year, month, day] = end.split('-').map(Number);
  return year && month && day ? new Date(year, month - 1, day) : undefined;
}

function inAYear(): Date {
  const today = new Date();
  return new Date(today.getFullYear() + 1, today.getMonth(), today.getDate());
}

const styles = StyleSheet.create({
  fixed: { color: INK.secondary, fontSize: TEXT.body, textAlign: 'right' },
});
