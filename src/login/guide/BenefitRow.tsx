import { StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../../ui/BalancedText';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { CARD, SPACE, TEXT } from '../../ui/palette';
import { BenefitGlyph, type BenefitKind } from './BenefitGlyph';

interface BenefitRowProps {
  kind: BenefitKind;
  title: string;
  desc: string;
}

const DISC = '#E8F0FF';

export function BenefitRow({ kind, title, desc }: BenefitRowProps) {
  return (
    <View style={styles.card}>
      <View style={styles.disc}>
        <BenefitGlyph kind={kind} ground={DISC} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <BalancedText style={styles.desc}>{desc}</BalancedText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CARD,
    padding: SPACE.l,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    borderRadius: ONBOARDING.radiusL,
  },
  disc: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DISC,
  },
  texts: { flex: 1, gap: SPACE.xs },
  title: { fontSize: 16, fontWeight: '700', color: ONBOARDING.text },
  desc: { fontSize: TEXT.small, lineHeight: 19, color: ONBOARDING.textSecondary },
});
