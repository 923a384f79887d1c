import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLORS } from '../../ui/palette';

interface StoreProgressRingProps {
  diameter: number;
  percent: number;
  /** Stands within the ring. */
  children: ReactNode;
}

const STROKE = 10;
const BARS = 120;

/**
 * Fills clockwise from the top. No view can be a part of a circle, so short bars stand side by side and
 * overlap into one band, with a round one at each end.
 */
export function StoreProgressRing({ diameter, percent, children }: StoreProgressRingProps) {
  const isFull = percent >= 99.5;
  const last = isFull ? 0 : Math.round((percent / 100) * BARS);
  return (
    <View style={[styles.ring, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}>
      <View
        aria-hidden
        style={[
          styles.track,
          { borderRadius: diameter / 2, borderColor: isFull ? COLORS.primary : TRACK },
        ]}
      />
      {Array.from({ length: last && last + 1 }, (_, bar) => {
        const transform = [
          { rotate: `${bar * (360 / BARS)}deg` },
          { translateY: (STROKE - diameter) / 2 },
        ];
        const isEnd = bar === 0 || bar === last;
        return (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is nothing but its place
            key={bar}
            aria-hidden
            style={[styles.bar, isEnd && styles.end, { transform }]}
          />
        );
      })}
      {children}
    </View>
  );
}

const TRACK = '#DCE8FF';

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  track: { ...StyleSheet.absoluteFill, borderWidth: STROKE },
  /** In the middle of the ring, from where it is turned and moved to its place. */
  bar: { position: 'absolute', width: STROKE, height: STROKE, backgroundColor: COLORS.primary },
  end: { borderRadius: STROKE / 2 },
});
