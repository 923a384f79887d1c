/*
 * Asks in a bottom sheet for the first day of a package and derives the last day from it. A press
 * in one of the months sets start, each drawing computes end anew, and both go down to the months,
 * which mark the range. Nothing is reported until the button is pressed; then onConfirm gets both
 * dates and the sheet asks to be closed.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Button } from '../../ui/Button';
import { useToday } from '../../ui/calendar/useToday';
import { showTip } from '../../ui/dialogs';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { BenefitTimeDic } from './benefitDays';
import { GearPayMonth } from './GearPayMonth';
import {
  computeGearRangeEndYmd,
  dateSixMonthsLaterLastDay,
  enumerateGearPayCalendarMonths,
  parseGearPayYmd,
} from './gearPayCalendar';

interface PromoGearRangePickerModalProps {
  dicTime: BenefitTimeDic;
  /** How many days the package runs. */
  intDay: number;
  /** What a day costs unless it says otherwise, without the currency's sign. */
  strPrice: string;
  onConfirm: (startDate: Date, endDate: Date) => void;
  onRequestClose: () => void;
}

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六'];

/** Asks on which day a package begins, and shows on which it ends. Open while drawn. */
export function PromoGearRangePickerModal({
  dicTime,
  intDay,
  strPrice,
  onConfirm,
  onRequestClose,
}: PromoGearRangePickerModalProps) {
  const [start, setStart] = useState('');
  const { height } = useWindowDimensions();
  const today = useToday();
  // Derived rather than kept, so it cannot fall out of step with start. For 7 days from
  // "2027-03-01" it is "2027-03-07", or an earlier day if one on the way is not free.
  const end = start && computeGearRangeEndYmd(start, intDay, dicTime);

  function confirm() {
    // Without a start there is no end either, so this check covers both parses below.
    if (!start) {
      showTip('', '请选择时间');
      return;
    }
    onConfirm(parseGearPayYmd(start), parseGearPayYmd(end));
    onRequestClose();
  }

  // The list draws two months at first and two per batch, as each holds about thirty pressable
  // days. The weekdays stand outside it and do not scroll away. Below it, slice(5) cuts the year:
  // "2027-03-01" reads "03-01".
  return (
    <BottomSheet title="选择日期" onClose={onRequestClose} style={{ maxHeight: height * 0.88 }}>
      <View style={styles.weekdays}>
        {WEEKDAYS.map((weekday) => (
          <Text key={weekday} style={styles.weekday}>
            {weekday}
          </Text>
        ))}
      </View>
      <FlatList
        data={enumerateGearPayCalendarMonths(dateSixMonthsLaterLastDay(today), today)}
        keyExtractor={({ year, month }) => `${year}-${month}`}
        renderItem={({ item }) => (
          <GearPayMonth
            {...item}
            today={today}
            dicTime={dicTime}
            strPrice={strPrice}
            start={start}
            end={end}
            onPick={setStart}
          />
        )}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
      />
      <View style={styles.range}>
        <Text style={styles.day}>{`开始时间：${start.slice(5)}`}</Text>
        <Text style={styles.day}>{`结束时间：${end.slice(5)}`}</Text>
      </View>
      <Button label="确定" onPress={confirm} style={styles.confirm} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  weekdays: {
    flexDirection: 'row',
    paddingTop: SPACE.m,
    paddingBottom: SPACE.s,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  weekday: { flex: 1, color: INK.secondary, fontSize: TEXT.small, textAlign: 'center' },
  range: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.m,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
  },
  day: { color: INK.text, fontSize: TEXT.body },
  confirm: { marginHorizontal: SPACE.l },
});
