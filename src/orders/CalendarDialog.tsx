import { Modal, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CalendarDatePicker, type CalendarDatePickerProps } from '../ui/CalendarDatePicker';
import { RADIUS, SHADE, SPACE } from '../ui/palette';

interface CalendarDialogProps extends CalendarDatePickerProps {
  onClose: () => void;
}

/** The calendar over the dimmed screen, to pick one day. Built anew at every opening. */
export function CalendarDialog({ onClose, ...calendar }: CalendarDialogProps) {
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  return (
    <Modal transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      <View style={[styles.layer, { paddingBottom: 80 + bottom }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={onClose}
          style={styles.mask}
        />
        <View style={[styles.panel, { width: width - 32 }]}>
          <ScrollView style={{ maxHeight: height * 0.55 }}>
            <CalendarDatePicker {...calendar} />
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  mask: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
  panel: { padding: SPACE.m, borderRadius: RADIUS.card, backgroundColor: SHADE.card },
});
