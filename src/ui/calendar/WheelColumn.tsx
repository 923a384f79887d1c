import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSnapping } from '../../platform/snapping';
import { TEXT } from '../palette';

interface WheelColumnProps {
  items: readonly string[];
  /** The row at the centre. */
  index: number;
  onIndex: (index: number) => void;
}

export const WHEEL_ROW_HEIGHT = 44;
const ROWS_ABOVE_CENTRE = 2;
export const WHEEL_HEIGHT = WHEEL_ROW_HEIGHT * (2 * ROWS_ABOVE_CENTRE + 1);

/** A column of texts that is turned like a wheel and always stops with one of them at the centre. */
export function WheelColumn({ items, index, onIndex }: WheelColumnProps) {
  const scrollViewRef = useRef<ScrollView>(null);
  const isPlacedRef = useRef(false);
  const movesOnRef = useRef(false);

  const settle = (offset: number, movesOn = false) => {
    movesOnRef.current = movesOn;
    const row = Math.min(Math.max(0, Math.round(offset / WHEEL_ROW_HEIGHT)), items.length - 1);
    if (row !== index) onIndex(row);
    else if (!movesOn) scrollToRow(scrollViewRef.current, row, true);
  };
  const snapping = useSnapping(scrollViewRef, WHEEL_ROW_HEIGHT, settle);

  useEffect(() => {
    if (movesOnRef.current) return;
    const frame = requestAnimationFrame(() => {
      scrollToRow(scrollViewRef.current, index, isPlacedRef.current);
      isPlacedRef.current = true;
    });
    return () => cancelAnimationFrame(frame);
  }, [index]);

  return (
    <ScrollView
      ref={scrollViewRef}
      style={styles.wheel}
      contentContainerStyle={styles.rows}
      showsVerticalScrollIndicator={false}
      {...snapping}
    >
      {items.map((item, row) => (
        <View key={item} style={styles.row}>
          <Text style={[styles.text, row === index && styles.textAtCentre]}>{item}</Text>
        </View>
      ))}
    </ScrollView>
  );
}

function scrollToRow(wheel: ScrollView | null, row: number, animated: boolean): void {
  wheel?.scrollTo({ y: Math.max(0, row) * WHEEL_ROW_HEIGHT, animated });
}

const styles = StyleSheet.create({
  wheel: { flex: 1, height: WHEEL_HEIGHT },
  rows: { paddingVertical: ROWS_ABOVE_CENTRE * WHEEL_ROW_HEIGHT },
  row: { height: WHEEL_ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 18, color: '#B0B0B0', userSelect: 'none' },
  textAtCentre: { fontSize: TEXT.figure, fontWeight: '600', color: '#1A1A1A' },
});
