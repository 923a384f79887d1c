import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { SPACE, TEXT } from '../palette';
import { ONBOARDING } from './onboardingPalette';
import { StepBar, StepCounter, type StepProgressProps } from './StepProgress';

interface OnboardingProgressCardProps extends StepProgressProps {
  stepTitle: string;
  subtitle: string;
  mascotSource?: ImageSourcePropType;
}

export function OnboardingProgressCard({
  stepTitle,
  subtitle,
  mascotSource,
  ...progress
}: OnboardingProgressCardProps) {
  return (
    <View style={styles.card}>
      <View style={styles.rule} />
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={[styles.title, !!mascotSource && styles.titleBesideMascot]}>
            {stepTitle}
          </Text>
          <Text style={[styles.subtitle, !!mascotSource && styles.subtitleBesideMascot]}>
            {subtitle}
          </Text>
          <StepCounter {...progress} />
        </View>
        {mascotSource && <Image source={mascotSource} style={styles.mascot} resizeMode="contain" />}
      </View>
      <StepBar {...progress} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    padding: SPACE.l,
    marginBottom: SPACE.l,
    borderRadius: ONBOARDING.radiusL,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(0, 82, 217, 0.12)',
    backgroundColor: ONBOARDING.primarySoft,
    overflow: 'hidden',
  },
  rule: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 4,
    backgroundColor: ONBOARDING.primary,
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.m },
  texts: { flex: 1, gap: SPACE.xs },
  title: { fontSize: TEXT.title, fontWeight: '700', color: ONBOARDING.primaryDark },
  titleBesideMascot: { color: ONBOARDING.primary },
  subtitle: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: ONBOARDING.primary },
  subtitleBesideMascot: { color: ONBOARDING.textSecondary },
  mascot: { width: 84, height: 84 },
});
