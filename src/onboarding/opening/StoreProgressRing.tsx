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
const BAR_LENGTH = 1.45 * STROKE;

/**
 * Fills clockwise from the top. No view can be a part of a circle, so short bars stand side by side and
 * overlap into one band.
 */
export function StoreProgressRing({ diameter, percent, children }: StoreProgressRingProps) {
  const isFull = percent >= 99.5;
  const bars = isFull ? 0 : Math.round((percent / 100) * BARS);
  const radius = (diameter - STROKE) / 2;
  return (
    <View style={[styles.ring, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}>
      <View
        aria-hidden
        style={[
          styles.track,
          { borderRadius: diameter / 2, borderColor: isFull ? COLORS.primary : TRACK },
        ]}
      />
      {Array.from({ length: bars }, (_, bar) => {
        const degrees = -90 + (bar + 0.5) * (360 / BARS);
        const angle = (degrees * Math.PI) / 180;
        return (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is nothing but its place
            key={bar}
            aria-hidden
            style={[
              styles.bar,
              {
                left: diameter / 2 + radius * Math.cos(angle) - BAR_LENGTH / 2,
                top: diameter / 2 + radius * Math.sin(angle) - STROKE / 2,
                transform: [{ rotate: `${degrees + 90}deg` }],
              },
            ]}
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
  bar: {
    position: 'absolute',
    width: BAR_LENGTH,
    height: STROKE,
    borderRadius: STROKE / 2,
    backgroundColor: COLORS.primary,
  },
});
