import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { pad2 } from '../../util/days';
import { ModalLayer } from '../layers/ModalLayer';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { modalSheetBottomPadding } from '../SubPageView';
import { WHEEL_HEIGHT, WHEEL_ROW_HEIGHT, WheelColumn } from './WheelColumn';

interface AppTimeWheelSheetProps {
  visible: boolean;
  /** Its time of day presets the wheels, and every answer carries its date. */
  value: Date;
  title?: string;
  /** A wheel settled on another row. */
  onChange?: (moment: Date) => void;
  onConfirm: (moment: Date) => void;
  onCancel: () => void;
}

const HOURS = Array.from({ length: 24 }, (_, hour) => pad2(hour));
const MINUTES = Array.from({ length: 60 }, (_, minute) => pad2(minute));

/** Asks for a time of day. The caller closes the sheet in `onConfirm` and `onCancel`. */
export function AppTimeWheelSheet({ visible, ...sheet }: AppTimeWheelSheetProps) {
  return visible ? <OpenSheet {...sheet} /> : null;
}

function OpenSheet({
  value,
  title,
  onChange,
  onConfirm,
  onCancel,
}: Omit<AppTimeWheelSheetProps, 'visible'>) {
  const insets = useSafeAreaInsets();
  const [rows, setRows] = useRowsOf(value);
  const momentAt = ({ hour, minute }: Rows) => atTime(value, hour, minute);
  const settle = (settled: Partial<Rows>) => {
    setRows(settled);
    onChange?.(momentAt({ ...rows, ...settled }));
  };

  return (
    <ModalLayer name={title} animationType="slide" onRequestClose={onCancel}>
      <View style={styles.layer}>
        <Pressable
          style={styles.backdrop}
          accessibilityRole="button"
          accessibilityLabel="取消"
          onPress={onCancel}
        />
        <View style={[styles.sheet, { paddingBottom: modalSheetBottomPadding(insets.bottom) }]}>
          {!!title && <Text style={styles.title}>{title}</Text>}
          <View style={styles.wheels}>
            <View style={styles.band} />
            <WheelColumn items={HOURS} index={rows.hour} onIndex={(hour) => settle({ hour })} />
            <Text style={styles.colon}>:</Text>
            <WheelColumn
              items={MINUTES}
              index={rows.minute}
              onIndex={(minute) => settle({ minute })}
            />
          </View>
          <Pressable
            style={({ pressed }) => [styles.confirm, pressed && styles.pressed]}
            accessibilityRole="button"
            accessibilityLabel="确定"
            onPress={() => onConfirm(momentAt(rows))}
          >
            <Text style={styles.confirmText}>确定</Text>
          </Pressable>
          <Pressable
            style={({ pressed }) => [styles.cancel, pressed && styles.pressed]}
            accessibilityRole="button"
            accessibilityLabel="取消"
            onPress={onCancel}
          >
            <Text style={styles.cancelText}>取消</Text>
          </Pressable>
        </View>
      </View>
    </ModalLayer>
  );
}

interface Rows {
  hour: number;
  minute: number;
}

/** The rows that the wheels last settled on, until the caller gives another value. */
function useRowsOf(value: Date) {
  const given = value.getTime();
  const [state, setState] = useState(() => ({ given, ...rowsOf(value) }));
  let rows = state;
  if (state.given !== given) {
    rows = { given, ...rowsOf(value) };
    setState(rows);
  }
  // Both wheels may come to rest before the sheet is drawn again.
  return [rows, (settled: Partial<Rows>) => setState((all) => ({ ...all, ...settled }))] as const;
}

function rowsOf(value: Date): Rows {
  return { hour: value.getHours(), minute: value.getMinutes() };
}

function atTime(day: Date, hour: number, minute: number): Date {
  const moment = new Date(day);
  moment.setHours(hour, minute, 0, 0);
  return moment;
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  sheet: {
    paddingTop: SPACE.m,
    borderTopLeftRadius: RADIUS.card,
    borderTopRightRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  title: { fontSize: 16, lineHeight: 24, color: INK.text, textAlign: 'center' },
  wheels: {
    flexDirection: 'row',
    alignItems: 'center',
    height: WHEEL_HEIGHT,
    paddingHorizontal: SPACE.xl,
  },
  band: {
    position: 'absolute',
    top: (WHEEL_HEIGHT - WHEEL_ROW_HEIGHT) / 2,
    left: 16,
    right: 16,
    height: WHEEL_ROW_HEIGHT,
    borderRadius: 8,
    backgroundColor: '#F3F6FB',
    pointerEvents: 'none',
  },
  colon: {
    width: 20,
    fontSize: TEXT.figure,
    fontWeight: '600',
    color: '#1A1A1A',
    textAlign: 'center',
  },
  confirm: {
    height: TOUCH,
    marginTop: 10,
    marginHorizontal: SPACE.l,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: COLORS.primary,
  },
  confirmText: { fontSize: TEXT.title, color: SHADE.white },
  cancel: { height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  cancelText: { fontSize: 16, color: INK.secondary },
  pressed: { opacity: 0.7 },
});
