import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DimmedLayer } from '../layers/DimmedLayer';
import { RADIUS, SHADE, SPACE } from '../palette';
import { CalendarDatePicker, type CalendarDatePickerProps } from './CalendarDatePicker';

interface CalendarDialogProps extends CalendarDatePickerProps {
  onClose: () => void;
}

/** The calendar over the dimmed screen, open while it is drawn. It closes when a day is picked. */
export function CalendarDialog({ onClose, onChange, ...calendar }: CalendarDialogProps) {
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  return (
    <DimmedLayer
      name="选择日期"
      dimming={0.3}
      onClose={onClose}
      style={{ paddingBottom: 80 + bottom }}
    >
      <View style={[styles.panel, { width: width - 32 }]}>
        <ScrollView style={{ maxHeight: height * 0.55 }}>
          <CalendarDatePicker
            {...calendar}
            onChange={(day) => {
              onClose();
              onChange(day);
            }}
          />
        </ScrollView>
      </View>
    </DimmedLayer>
  );
}

const styles = StyleSheet.create({
  panel: { padding: SPACE.m, borderRadius: RADIUS.card, backgroundColor: SHADE.white },
});
