import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { settleHistoryDateToDash } from '../../settlement/settleDays';
import { Button } from '../../ui/Button';
import { CalendarDialog } from '../../ui/calendar/CalendarDialog';
import { imageSourceMap } from '../../ui/images';
import { COLORS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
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
          onChange={(day) => {
            table.pick(editing, day);
            setEditing(undefined);
          }}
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
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name} ${text}`}
      onPress={onPress}
      style={({ pressed }) => [styles.day, pressed && styles.pressed]}
    >
      <Text style={styles.dayText}>{text}</Text>
      <Image source={imageSourceMap.balance_info_down} style={styles.arrow} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    backgroundColor: SHADE.white,
  },
  dash: { color: COLORS.textMuted },
  spacer: { flex: 1 },
  day: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: 2 },
  pressed: { opacity: 0.7 },
  dayText: { fontSize: TEXT.small, color: COLORS.text },
  arrow: { width: 12, height: 12 },
});
