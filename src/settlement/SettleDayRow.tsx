import { useState } from 'react';
import { useStore } from 'zustand';
import { CalendarDialog } from '../ui/calendar/CalendarDialog';
import { useToday } from '../ui/calendar/useToday';
import { toDashDay } from '../util/days';
import { DateButton } from './DateButton';
import type { DaySettlement } from './daySettlement';
import { yyyyMmDdToDotDisplay } from './settleDays';

/** The day that the sheet shows, and the calendar in which another one is chosen. */
export function SettleDayRow({ day }: { day: DaySettlement }) {
  const { day: shown } = useStore(day.store);
  const [isChoosing, setIsChoosing] = useState(false);
  const maxDate = toDashDay(useToday());
  return (
    <>
      <DateButton
        text={yyyyMmDdToDotDisplay(shown)}
        label="选择日期"
        onPress={() => setIsChoosing(true)}
      />
      {isChoosing && (
        <CalendarDialog
          value={shown}
          maxDate={maxDate}
          onChange={day.showDay}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </>
  );
}
