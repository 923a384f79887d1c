import { AppDateTimePicker } from '../../ui/calendar/AppDateTimePicker';
import { AppTimeWheelSheet } from '../../ui/calendar/AppTimeWheelSheet';

interface OperationDateTimeSheetProps {
  mode: 'date' | 'time';
  value: Date;
  minimumDate?: Date;
  onConfirm: (moment: Date) => void;
  onCancel: () => void;
}

/** Asks for a day on the system's calendar, or for a time of day on the wheel; open while drawn. */
export function OperationDateTimeSheet({
  mode,
  value,
  minimumDate,
  onConfirm,
  onCancel,
}: OperationDateTimeSheetProps) {
  if (mode === 'time') {
    return <AppTimeWheelSheet visible value={value} onConfirm={onConfirm} onCancel={onCancel} />;
  }
  return (
    <AppDateTimePicker
      mode="date"
      value={value}
      minimumDate={minimumDate}
      onChange={({ type }, date) => {
        if (type === 'dismissed') onCancel();
        else if (date) onConfirm(date);
      }}
    />
  );
}
