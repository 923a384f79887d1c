import {
  type AndroidNativeProps,
  DateTimePickerAndroid,
} from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent } from 'react';

export interface DatePickerProps
  extends Omit<
    AndroidNativeProps,
    'onChange' | 'onValueChange' | 'onDismiss' | 'onNeutralButtonPress'
  > {
  onChange: (event: { type: 'set' | 'dismissed' }, date?: Date) => void;
}

/**
 * The system's dialog for a date or a time: open while this is mounted. It is opened by hand
 * because the library's component opens it again whenever a parent redraws with a new handler.
 */
export function DatePicker({ onChange, ...options }: DatePickerProps) {
  const { mode = 'date', design } = options;
  const answer = useEffectEvent(onChange);
  const open = useEffectEvent(() =>
    DateTimePickerAndroid.open({
      ...options,
      onValueChange: (_event, date) => answer({ type: 'set' }, date),
      onDismiss: () => answer({ type: 'dismissed' }),
    }),
  );

  useEffect(() => {
    open();
    return () => {
      void DateTimePickerAndroid.dismiss(mode, design);
    };
  }, [mode, design]);

  return null;
}
