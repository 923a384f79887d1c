import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { pad2, toDashDay } from '../../util/days';
import { buildMonthGrid } from '../../util/monthGrid';
import { COLORS, INK, RADIUS, SHADE, TEXT, TOUCH } from '../palette';
import {
  canShowNextCalendarMonth,
  canShowPrevCalendarMonth,
  clampYmdToCalendarBounds,
  type DateText,
  isCalendarDateDisabled,
  normalizeYmdDash,
  resolveCalendarViewMonth,
} from './calendarBounds';
import { useToday } from './useToday';

export interface CalendarDatePickerProps {
  /** The selected day, in any date form; empty selects nothing. */
  value: string;
  /** Gets the tapped day in the dash form. The picker shows it once it comes back as `value`. */
  onChange: (day: string) => void;
  minDate?: string;
  maxDate?: string;
  /** Days that carry a dot. */
  datesWithDots?: readonly string[];
}

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六'] as const;

/** One month of days, Sunday first, to lay into a panel of the caller's own. */
export function CalendarDatePicker({
  value,
  onChange,
  minDate,
  maxDate,
  datesWithDots = [],
}: CalendarDatePickerProps) {
  const min = normalizeYmdDash(minDate);
  const max = normalizeYmdDash(maxDate);
  const today = toDashDay(useToday());
  const [viewMonth, setViewMonth] = useViewMonth(value, min, max);

  const selectedDay = clampYmdToCalendarBounds(value, min, max);
  const dottedDays = new Set(datesWithDots.map(normalizeYmdDash));

  return (
    <View>
      <MonthHeader
        month={viewMonth}
        canGoBack={canShowPrevCalendarMonth(viewMonth, min)}
        canGoOn={canShowNextCalendarMonth(viewMonth, max)}
        onShow={setViewMonth}
      />
      <View
        style={styles.row}
        accessible
        accessibilityRole="text"
        accessibilityLabel={`星期列标题：${WEEKDAYS.join('、')}`}
      >
        {WEEKDAYS.map((weekday) => (
          <Text key={weekday} style={styles.weekday}>
            {weekday}
          </Text>
        ))}
      </View>
      <View style={styles.weeks}>
        {weeksOfMonth(viewMonth).map((week) => (
          <View key={week.find(Boolean)} style={styles.row}>
            {week.map((day, column) =>
              day ? (
                <DayCell
                  key={day}
                  day={day}
                  weekday={WEEKDAYS[column] ?? ''}
                  isToday={day === today}
                  isSelected={day === selectedDay}
                  isDotted={dottedDays.has(day)}
                  isDisabled={isCalendarDateDisabled(day, min, max)}
                  onPress={onChange}
                />
              ) : (
                <View key={WEEKDAYS[column]} style={styles.cell} />
              ),
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

interface MonthHeaderProps {
  month: Date;
  canGoBack: boolean;
  canGoOn: boolean;
  onShow: (month: Date) => void;
}

function MonthHeader({ month, canGoBack, canGoOn, onShow }: MonthHeaderProps) {
  const label = `${month.getFullYear()}年${pad2(month.getMonth() + 1)}月`;
  const showMonthAfter = (months: number) =>
    onShow(new Date(month.getFullYear(), month.getMonth() + months, 1));

  return (
    <View style={styles.header}>
      <MonthArrow
        glyph="‹"
        label={`上一月，当前展示 ${label}`}
        enabled={canGoBack}
        onPress={() => showMonthAfter(-1)}
      />
      <Text style={styles.month} accessibilityRole="header">
        {label}
      </Text>
      <MonthArrow
        glyph="›"
        label={`下一月，当前展示 ${label}`}
        enabled={canGoOn}
        onPress={() => showMonthAfter(1)}
      />
    </View>
  );
}

interface MonthArrowProps {
  glyph: string;
  label: string;
  enabled: boolean;
  onPress: () => void;
}

function MonthArrow({ glyph, label, enabled, onPress }: MonthArrowProps) {
  return (
    <Pressable
      style={({ pressed }) => [
        styles.arrow,
        pressed && styles.pressed,
        !enabled && styles.arrowDisabled,
      ]}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled: !enabled }}
      disabled={!enabled}
      onPress={onPress}
    >
      <Text style={[styles.arrowGlyph, !enabled && styles.arrowGlyphDisabled]}>{glyph}</Text>
    </Pressable>
  );
}

interface DayCellProps {
  day: string;
  weekday: string;
  isToday: boolean;
  isSelected: boolean;
  isDotted: boolean;
  isDisabled: boolean;
  onPress: (day: string) => void;
}

function DayCell({
  day,
  weekday,
  isToday,
  isSelected,
  isDotted,
  isDisabled,
  onPress,
}: DayCellProps) {
  const monthOfYear = Number(day.slice(5, 7));
  const dayOfMonth = Number(day.slice(8));
  const spoken = [
    isToday && '今天',
    `${monthOfYear}月${dayOfMonth}日 星期${weekday}`,
    isSelected && '已选中',
    isDotted && '当日有订单',
    isDisabled && '不可选',
  ];

  return (
    <Pressable
      style={[styles.cell, isDisabled && styles.cellDisabled]}
      hitSlop={{ top: WEEK_GAP / 2, bottom: WEEK_GAP / 2 }}
      accessibilityRole="button"
      accessibilityLabel={spoken.filter(Boolean).join('，')}
      accessibilityState={{ disabled: isDisabled, selected: isSelected && !isDisabled }}
      disabled={isDisabled}
      onPress={() => onPress(day)}
    >
      {({ pressed }) => (
        <View style={[styles.box, pressed && styles.boxPressed, isSelected && styles.boxSelected]}>
          <Text
            style={[styles.day, isToday && styles.today, isSelected && styles.daySelected]}
            numberOfLines={1}
            adjustsFontSizeToFit={isToday}
          >
            {isToday ? '今天' : dayOfMonth}
          </Text>
          {isDotted && <View style={styles.dot} />}
        </View>
      )}
    </Pressable>
  );
}

/** The weeks of a month as rows of seven; a day outside the month is nothing. */
function weeksOfMonth(month: Date): (string | undefined)[][] {
  const days = buildMonthGrid(month.getFullYear(), month.getMonth()).map((day) =>
    day ? toDashDay(day) : undefined,
  );
  return Array.from({ length: days.length / 7 }, (_, week) => days.slice(week * 7, week * 7 + 7));
}

/** The month on show: browsed with the arrows until the value or a bound changes. */
function useViewMonth(value: string, min: DateText, max: DateText) {
  const inputs = [value, min, max].join('|');
  const [view, setView] = useState(() => ({
    inputs,
    month: resolveCalendarViewMonth(value, max, min),
  }));
  let { month } = view;
  if (view.inputs !== inputs) {
    month = resolveCalendarViewMonth(value, max, min);
    setView({ inputs, month });
  }
  return [month, (browsed: Date) => setView({ inputs, month: browsed })] as const;
}

const DAY = 36;
const WEEK_GAP = 8;

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  month: { fontSize: 16, fontWeight: '600', color: INK.text },
  arrow: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  arrowDisabled: { opacity: 0.35 },
  arrowGlyph: { fontSize: 26, lineHeight: 30, color: COLORS.primary },
  arrowGlyphDisabled: { color: '#CCCCCC' },
  pressed: { opacity: 0.6 },
  row: { flexDirection: 'row' },
  weekday: {
    flex: 1,
    textAlign: 'center',
    fontSize: TEXT.small,
    lineHeight: 28,
    color: INK.secondary,
  },
  /** As high as the longest month, so that the arrows stay under the finger. */
  weeks: { minHeight: 6 * (DAY + WEEK_GAP), gap: WEEK_GAP, paddingVertical: WEEK_GAP / 2 },
  cell: { flex: 1, height: DAY, alignItems: 'center', justifyContent: 'center' },
  cellDisabled: { opacity: 0.4 },
  box: {
    width: 32,
    height: 32,
    borderRadius: RADIUS.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
  boxPressed: { backgroundColor: SHADE.chosen },
  boxSelected: { backgroundColor: COLORS.primary },
  day: { fontSize: 14, color: '#4A4A4A' },
  today: { fontSize: TEXT.tiny, lineHeight: 13 },
  daySelected: { color: SHADE.white, fontWeight: '600' },
  dot: {
    position: 'absolute',
    bottom: -6,
    width: 4,
    height: 4,
    borderRadius: 2,
    backgroundColor: COLORS.primary,
  },
});
