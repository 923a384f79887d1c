import { StyleSheet, Text, View } from 'react-native';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SPACE, TEXT } from '../../ui/palette';

interface DetailLineProps {
  label: string;
  value: string;
  valueColor?: string;
  negative?: boolean;
  last?: boolean;
}

export function DetailLine({ label, value, valueColor, negative, last }: DetailLineProps) {
  return (
    <View style={[styles.line, !last && styles.divided]}>
      <Text style={styles.label}>{label}</Text>
      <Text style={[styles.value, !!valueColor && { color: valueColor }]}>
        {negative ? `-${value}` : value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    paddingVertical: SPACE.m,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  divided: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: ONBOARDING.border,
  },
  label: { fontSize: 14, color: ONBOARDING.textSecondary },
  value: { fontSize: TEXT.body, fontWeight: '600', color: ONBOARDING.text },
});
