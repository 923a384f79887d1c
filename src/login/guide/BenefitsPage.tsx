import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ManagedStatusBar } from '../../ui/ManagedStatusBar';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { usePageTitle } from '../../ui/pageTitle';
import { SHADE, SPACE, TOUCH } from '../../ui/palette';
import { BackRow } from './BackRow';
import { BenefitRow } from './BenefitRow';

interface BenefitsPageProps {
  onClose: () => void;
  onNext: () => void;
  onStartOnboarding: () => unknown;
}

/** What the platform offers a merchant. */
export function BenefitsPage({ onClose, onNext, onStartOnboarding }: BenefitsPageProps) {
  const { top, bottom } = useSafeAreaInsets();
  const titleRef = usePageTitle();
  return (
    <ScrollView style={styles.page} contentContainerStyle={{ paddingBottom: bottom + SPACE.l }}>
      <ManagedStatusBar barStyle="light-content" backgroundColor={ONBOARDING.primary} />
      <View style={[styles.header, { paddingTop: top + SPACE.s }]}>
        <BackRow light onBack={onClose} />
        <Text ref={titleRef} accessibilityRole="header" style={styles.title}>
          {'让每一家小店\n都能轻松赚钱'}
        </Text>
      </View>
      <View style={styles.benefits}>
        <BenefitRow
          kind="fee"
          title="费率低至 1%"
          desc="某团综合费率约 10%，我们低至1%（视情况浮动）"
        />
        <BenefitRow
          kind="clock"
          title="T+1 自动到账"
          desc="某团外卖 T+3，我们次日自动结算，无需手动提现"
        />
        <BenefitRow kind="shop" title="0 门槛入驻" desc="无保证金、无年费、免费开店" />
        <BenefitRow kind="rocket" title="专属运营支持" desc="一对一经营指导，快速起步" />
      </View>
      <View style={styles.actions}>
        <FlowButton title="了解更多优势" trailingArrow style={styles.pill} onPress={onNext} />
        <FlowButton
          title="跳过引导，直接申请入驻"
          variant="outline"
          style={styles.pill}
          onPress={onStartOnboarding}
        />
        <Pressable
          accessibilityRole="link"
          accessibilityLabel="已有账号，立即登录"
          onPress={onClose}
          style={({ pressed }) => [styles.login, pressed && styles.pressed]}
        >
          <Text style={styles.loginText}>
            已有账号？<Text style={styles.loginLink}>立即登录</Text>
          </Text>
        </Pressable>
      </View>
    </ScrollView>
  );
}

const OVERLAP = 28;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: ONBOARDING.bgPage },
  header: {
    paddingHorizontal: 20,
    paddingBottom: OVERLAP + SPACE.xl,
    borderBottomLeftRadius: 28,
    borderBottomRightRadius: 28,
    backgroundColor: ONBOARDING.primary,
  },
  title: {
    marginTop: SPACE.m,
    fontSize: 28,
    lineHeight: 40,
    fontWeight: '800',
    color: SHADE.white,
  },
  benefits: { marginTop: -OVERLAP, paddingHorizontal: SPACE.l, gap: SPACE.m },
  actions: { marginTop: SPACE.xl, paddingHorizontal: SPACE.l, gap: SPACE.m },
  pill: { height: 52, borderRadius: 26 },
  login: {
    minHeight: TOUCH,
    alignSelf: 'center',
    paddingHorizontal: SPACE.m,
    justifyContent: 'center',
  },
  pressed: { opacity: 0.7 },
  loginText: { fontSize: 14, color: ONBOARDING.textSecondary },
  loginLink: { color: ONBOARDING.primary, textDecorationLine: 'underline' },
});
