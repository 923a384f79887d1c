import { StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../BalancedText';
import { SPACE, TEXT } from '../palette';
import { ONBOARDING } from './onboardingPalette';
import { StepBar, StepCounter, type StepProgressProps } from './StepProgress';

interface Phase2HeaderProps extends StepProgressProps {
  headline: string;
  sub: string;
}

export function Phase2Header({ headline, sub, ...progress }: Phase2HeaderProps) {
  return (
    <View style={styles.header}>
      <Text style={styles.headline} accessibilityRole="header">
        {headline}
      </Text>
      <BalancedText style={styles.sub}>{sub}</BalancedText>
      <StepCounter {...progress} />
      <StepBar {...progress} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { marginBottom: SPACE.m },
  headline: { fontSize: TEXT.figure, fontWeight: '700', color: ONBOARDING.text },
  sub: {
    marginTop: SPACE.s,
    marginBottom: SPACE.xs,
    fontSize: 14,
    lineHeight: 20,
    color: ONBOARDING.textSecondary,
  },
});
