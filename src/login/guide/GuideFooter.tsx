import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SPACE } from '../../ui/palette';

interface GuideFooterProps {
  title: string;
  onPress: () => unknown;
  hint?: string;
}

/** The bar below a page that leads to the next one. */
export function GuideFooter({ title, onPress, hint }: GuideFooterProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.footer, { paddingBottom: Math.max(hint ? 12 : 16, bottom) }]}>
      {hint && <Text style={styles.hint}>{hint}</Text>}
      <FlowButton title={title} trailingArrow onPress={onPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    paddingTop: SPACE.m,
    paddingHorizontal: 20,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: ONBOARDING.border,
    backgroundColor: ONBOARDING.card,
  },
  hint: {
    marginBottom: SPACE.s,
    fontSize: 12,
    color: ONBOARDING.textSecondary,
    textAlign: 'center',
  },
});
