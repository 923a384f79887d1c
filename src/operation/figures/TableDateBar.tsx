import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { DateButton } from '../../settlement/DateButton';
import { settleHistoryDateToDash } from '../../settlement/settleDays';
import { Button } from '../../ui/Button';
import { CalendarDialog } from '../../ui/calendar/CalendarDialog';
import { INK, SHADE, SPACE } from '../../ui/palette';
import type { BusinessTable } from './businessTable';

type DateBarTable = Pick<BusinessTable, 'store' | 'pick' | 'query'>;

/** The days of a table. Those picked count from the press on 查询 on. */
export function TableDateBar({ table }: { table: DateBarTable }) {
  const { picked } = useStore(table.store);
  const [editing, setEditing] = useState<'start' | 'end'>();
  const bounds =
    editing === 'start'
      ? { maxDate: settleHistoryDateToDash(picked.end) }
      : { minDate: settleHistoryDateToDash(picked.start) };

  return (
    <View style={styles.bar}>
      <DayButton name="开始日期" day={picked.start} onPress={() => setEditing('start')} />
      <Text style={styles.dash}>—</Text>
      <DayButton name="结束日期" day={picked.end} onPress={() => setEditing('end')} />
      <View style={styles.spacer} />
      <Button
        size="small"
        label="查询"
        accessibilityLabel="按所选日期查询营业统计"
        onPress={table.query}
      />
      {editing && (
        <CalendarDialog
          value={settleHistoryDateToDash(picked[editing])}
          {...bounds}
          onChange={(day) => table.pick(editing, day)}
          onClose={() => setEditing(undefined)}
        />
      )}
    </View>
  );
}

interface DayButtonProps {
  name: string;
  day: string;
  onPress: () => void;
}

function DayButton({ name, day, onPress }: DayButtonProps) {
  const text = day.replace(/^(\d{4})0?(\d+)(\d{2})$/, (_, year, month, date) => {
    return `${year}年${month}月${Number(date)}日`;
  });
  return <DateButton size="small" text={text} label={`${name} ${text}`} onPress={onPress} />;
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    backgroundColor: SHADE.white,
  },
  dash: { color: INK.secondary },
  spacer: { flex: 1 },
});
