import { useState } from 'react';
import { useStore } from 'zustand';
import { CalendarDialog } from '../ui/calendar/CalendarDialog';
import { useToday } from '../ui/calendar/useToday';
import { fromCompactDay, pad2, toDashDay } from '../util/days';
import { digitsOnly } from '../util/text';
import { DateButton } from './DateButton';
import type { MonthSettlement } from './monthSettlement';

interface SettleMonthRowProps {
  month: MonthSettlement;
  /** How the month is written, with the year and the month in two digits. */
  write?: (year: number, month: string) => string;
  hint?: string;
}

/** The month that is shown. In the calendar, any day stands for its month. */
export function SettleMonthRow({
  month,
  write = (year, name) => `${year}年${name}月`,
  hint,
}: SettleMonthRowProps) {
  const { month: shown } = useStore(month.store);
  const [isChoosing, setIsChoosing] = useState(false);
  const maxDate = toDashDay(useToday());
  const text = write(shown.getFullYear(), pad2(shown.getMonth() + 1));

  function choose(day: string) {
    const date = fromCompactDay(digitsOnly(day));
    if (date) void month.showMonthOf(date);
  }

  return (
    <>
      <DateButton
        text={text}
        label={`选择月份，当前${text}`}
        hint={hint}
        onPress={() => setIsChoosing(true)}
      />
      {isChoosing && (
        <CalendarDialog
          value={toDashDay(shown)}
          maxDate={maxDate}
          onChange={choose}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </>
  );
}
