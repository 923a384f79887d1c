import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SPACE } from '../palette';
import { ONBOARDING } from './onboardingPalette';

export function InfoCallout({ children }: { children: ReactNode }) {
  return (
    <View style={styles.callout}>
      <Text style={styles.text}>{children}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  callout: {
    padding: SPACE.m,
    borderRadius: ONBOARDING.radiusS,
    borderLeftWidth: 4,
    borderLeftColor: ONBOARDING.primary,
    backgroundColor: ONBOARDING.primarySoft,
  },
  text: { fontSize: 14, lineHeight: 20, color: ONBOARDING.primaryDark },
});
