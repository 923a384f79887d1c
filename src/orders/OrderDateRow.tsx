import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { CalendarDialog } from '../ui/calendar/CalendarDialog';
import { getOrderListCalendarBounds } from '../ui/calendar/calendarBounds';
import { imageSourceMap } from '../ui/images';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../ui/palette';
import { digitsOnly } from '../util/text';
import { dayLabel } from './orderTimes';

interface OrderDateRowProps {
  /** The one day that the list covers ("yyyyMMdd"); without it, the latest two. */
  day?: string;
  /** Days on which the calendar puts a dot; asked for when it opens. */
  findDaysWithOrders: () => string[];
  /** The merchant turns to single days; which one comes next. */
  onOpenDays: () => void;
  onShowDay: (day?: string) => void;
}

/** The days that the list covers: the latest two, or one from the calendar. */
export function OrderDateRow({
  day,
  findDaysWithOrders,
  onOpenDays,
  onShowDay,
}: OrderDateRowProps) {
  const [calendar, setCalendar] = useState<{ maxDate: string; datesWithDots: string[] }>();
  const isSingle = day !== undefined;
  const label = isSingle ? dayLabel(day) : '选择日期';

  function openCalendar() {
    setCalendar({ ...getOrderListCalendarBounds(), datesWithDots: findDaysWithOrders() });
    if (!isSingle) onOpenDays();
  }

  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="最近两日订单"
        accessibilityState={{ selected: !isSingle }}
        onPress={() => onShowDay()}
        style={styles.button}
      >
        <Text style={[styles.text, !isSingle && styles.selected]}>最近两日</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isSingle ? `当前日期 ${label}，点击更改` : label}
        onPress={openCalendar}
        style={styles.button}
      >
        <Text style={[styles.text, isSingle && styles.selected]}>{label}</Text>
        <Image
          source={imageSourceMap.minshop_arrow_down}
          tintColor={isSingle ? COLORS.primary : INK.idle}
          style={styles.chevron}
        />
      </Pressable>
      {calendar && (
        <CalendarDialog
          value={day ?? ''}
          {...calendar}
          onChange={(picked) => onShowDay(digitsOnly(picked))}
          onClose={() => setCalendar(undefined)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: TOUCH, flexDirection: 'row', gap: SPACE.m, paddingHorizontal: SPACE.s },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.s,
  },
  text: { color: INK.idle, fontSize: TEXT.body, fontWeight: '600' },
  selected: { color: COLORS.primary, fontWeight: '700' },
  chevron: { width: 10, height: 10 },
});
