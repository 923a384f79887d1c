import { StyleSheet, Text, View } from 'react-native';
import { SPACE, TEXT } from '../palette';
import { ONBOARDING } from './onboardingPalette';

export interface StepProgressProps {
  stepIndex: number;
  stepTotal: number;
  /** The ground on which the blue goes on. */
  trackColor?: string;
}

export function StepCounter({ stepIndex, stepTotal }: StepProgressProps) {
  return (
    <Text style={styles.counter}>
      第 {stepIndex}/{stepTotal} 步
    </Text>
  );
}

/** Says in blue what the counter says in words, so a screen reader passes over it. */
export function StepBar({
  stepIndex,
  stepTotal,
  trackColor = 'rgba(43, 124, 255, 0.22)',
}: StepProgressProps) {
  const percent = Math.round((stepIndex / stepTotal) * 100);
  return (
    <View style={[styles.track, { backgroundColor: trackColor }]} aria-hidden>
      <View style={[styles.fill, { width: `${percent}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  counter: { fontSize: TEXT.small, color: ONBOARDING.textMuted },
  track: {
    height: 6,
    marginTop: SPACE.m,
    borderRadius: 3,
    overflow: 'hidden',
  },
  fill: { height: '100%', borderRadius: 3, backgroundColor: ONBOARDING.primary },
});
