import { DatePicker, type DatePickerProps } from '../../platform/DatePicker';
import { useLayerChange } from '../layers/useLayerChange';

interface AppDateTimePickerProps extends Omit<DatePickerProps, 'mode'> {
  mode?: DatePickerProps['mode'] | 'datetime';
}

/**
 * The system's dialog for a date or a time, open while it is drawn. It never asks for both at once.
 * `onChange` hears both ways out: a chosen moment, and a dismissal.
 */
export function AppDateTimePicker({ mode, ...rest }: AppDateTimePickerProps) {
  useLayerChange();
  return <DatePicker {...rest} mode={mode === 'datetime' ? 'date' : mode} />;
}
