import { DatePicker, type DatePickerProps } from '../platform/DatePicker';

export interface AppDateTimePickerProps extends Omit<DatePickerProps, 'mode'> {
  mode?: DatePickerProps['mode'] | 'datetime';
}

/** The system's dialog for a date or a time, open while it is drawn. It never asks for both at once. */
export function AppDateTimePicker({ mode, ...rest }: AppDateTimePickerProps) {
  return <DatePicker {...rest} mode={mode === 'datetime' ? 'date' : mode} />;
}
