/*
 * Draws one month as a grid of seven columns in which a day is pressed to choose it.
 * buildMonthGrid gives the cells, getDayMeta turns each date into its texts, colour and whether it
 * is disabled, and partOf tells how it lies to the chosen range. No choice is kept here: a press
 * hands the day to onPick, and start and end come in as props.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { pad2 } from '../../util/days';
import { buildMonthGrid } from '../../util/monthGrid';
import type { BenefitTimeDic } from './benefitDays';
import type { CalendarMonth } from './gearPayCalendar';
import { type GearPayDay, getDayMeta } from './gearPayDay';

interface GearPayMonthProps extends CalendarMonth {
  /**
   * Passed on to getDayMeta, which disables the days before it and those past the last day that
   * can be booked.
   */
  today: Date;
  dicTime: BenefitTimeDic;
  strPrice: string;
  /** The chosen days, as "2027-01-05"; empty at first. */
  start: string;
  end: string;
  onPick: (day: string) => void;
}

/** A month of the package calendar: what each day costs, and whether it is free. */
export function GearPayMonth({
  year,
  month,
  today,
  dicTime,
  strPrice,
  start,
  end,
  onPick,
}: GearPayMonthProps) {
  return (
    <View>
      <Text accessibilityRole="header" style={styles.title}>
        {`${year}年 ${pad2(month + 1)}月`}
      </Text>
      <View style={styles.grid}>
        {buildMonthGrid(year, month).map((date, cell) => {
          // getDayMeta gives nothing for a null date, so the cells that pad the month become empty
          // views and keep the days under their weekdays.
          const day = getDayMeta(date, dicTime, strPrice, today);
          return day ? (
            <DayCell key={day.ymd} day={day} part={partOf(day.ymd, start, end)} onPick={onPick} />
          ) : (
            // biome-ignore lint/suspicious/noArrayIndexKey: an empty cell is nothing but its place
            <View key={cell} style={styles.cell} />
          );
        })}
      </View>
    </View>
  );
}

type RangePart = 'outside' | 'end' | 'between';

/**
 * Days as "2027-01-05" have parts of fixed width, from year to day, so comparing the texts orders
 * them by date. From "2027-03-01" to "2027-03-07", "2027-03-04" is between and "2027-03-08" is
 * outside.
 */
function partOf(day: string, start: string, end: string): RangePart {
  if (day === start || day === end) return 'end';
  return day > start && day < end ? 'between' : 'outside';
}

interface DayCellProps {
  day: GearPayDay;
  part: RangePart;
  onPick: (day: string) => void;
}

function DayCell({ day, part, onPick }: DayCellProps) {
  const { date, ymd, disabled, sub, subColor, topBadge } = day;
  const isEnd = part === 'end';
  // getDay gives 0 for Sunday and 6 for Saturday, the two values that leave 0 when divided by 6.
  const isWeekend = date.getDay() % 6 === 0;
  // Spoken with the full price, which the cell may shorten; a missing badge is filtered out below.
  const spoken = [`${date.getMonth() + 1}月${date.getDate()}日`, topBadge, sub];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken.filter(Boolean).join('，')}
      accessibilityState={{ disabled, selected: part !== 'outside' }}
      disabled={disabled}
      onPress={() => onPick(ymd)}
      style={styles.cell}
    >
      <View
        style={[
          styles.face,
          disabled && styles.disabled,
          part === 'between' && styles.between,
          isEnd && styles.end,
        ]}
      >
        <Text
          style={[
            styles.day,
            disabled && styles.disabledDay,
            isWeekend && !disabled && styles.weekend,
            isEnd && styles.endDay,
          ]}
        >
          {date.getDate()}
        </Text>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          style={[styles.sub, { color: isEnd ? SHADE.white : subColor }]}
        >
          {withoutCents(sub)}
        </Text>
      </View>
      {!!topBadge && (
        <Text numberOfLines={1} style={styles.badge}>
          {topBadge}
        </Text>
      )}
    </Pressable>
  );
}

/** Whole yuan say as much, and seven days stand side by side. */
function withoutCents(price: string): string {
  // Strips a fraction only if it is all zeros: "¥299.00" becomes "¥299", while "¥79.50" and "已售罄"
  // stay as they are.
  return price.replace(/\.0+$/, '');
}

/**
 * A cell is a seventh of the row wide, so the wrapping grid breaks after each week.
 */
const styles = StyleSheet.create({
  title: {
    paddingHorizontal: SPACE.l,
    paddingTop: SPACE.l,
    paddingBottom: SPACE.s,
    color: INK.text,
    fontSize: TEXT.body,
    fontWeight: '600',
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: SPACE.xs },
  cell: { width: `${100 / 7}%`, minHeight: 64, padding: 1 },
  /** The badge lies on the room above the day. */
  face: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: SPACE.l,
    paddingBottom: SPACE.xs,
    borderRadius: RADIUS.small,
  },
  disabled: { backgroundColor: SHADE.ground },
  between: { backgroundColor: `${COLORS.primary}1F` },
  end: { backgroundColor: COLORS.primary },
  day: { color: INK.text, fontSize: TEXT.body },
  disabledDay: { color: INK.idle },
  weekend: { color: COLORS.primary },
  endDay: { color: SHADE.white, fontWeight: '700' },
  sub: { fontSize: TEXT.tiny },
  badge: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    maxWidth: '100%',
    paddingHorizontal: 3,
    borderRadius: 3,
    backgroundColor: SHADE.wrong,
    color: SHADE.white,
    fontSize: 9,
    lineHeight: 13,
  },
});
