import { useState } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useBackKey } from '../../ui/androidHardwareBack';
import { imageSourceMap } from '../../ui/images';
import { ManagedStatusBar } from '../../ui/ManagedStatusBar';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { usePageTitle } from '../../ui/pageTitle';
import { SPACE, TEXT, TOUCH } from '../../ui/palette';
import { GuideFooter } from './GuideFooter';
import { type GuideModel, shopTemplateOf } from './guideModel';
import { IncomeEstimateBlock } from './IncomeEstimateBlock';
import { computeIncome, dailyOrderSliderRange } from './incomeEstimate';

interface IncomePageProps {
  guide: GuideModel;
  onBack: () => void;
  onStartOnboarding: () => unknown;
}

/** What the shop would earn with more or fewer orders. */
export function IncomePage({ guide, onBack, onStartOnboarding }: IncomePageProps) {
  const state = useStore(guide.store);
  const [isDragging, setIsDragging] = useState(false);
  const { top } = useSafeAreaInsets();
  const titleRef = usePageTitle();
  const template = shopTemplateOf(state);
  useBackKey(onBack);

  return (
    <View style={styles.page}>
      <ManagedStatusBar barStyle="light-content" backgroundColor={ONBOARDING.primary} />
      <View style={[styles.statusBar, { height: top }]} />
      <View style={styles.bar}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="返回"
          onPress={onBack}
          style={({ pressed }) => [styles.back, pressed && styles.pressed]}
        >
          <Image source={imageSourceMap.icon_back} style={styles.backIcon} />
        </Pressable>
        <Text ref={titleRef} accessibilityRole="header" style={styles.title}>
          店铺收入预估
        </Text>
        <View style={styles.blank} />
      </View>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        scrollEnabled={!isDragging}
      >
        <IncomeEstimateBlock
          dailyOrders={state.dailyOrders}
          income={computeIncome(template, state.dailyOrders)}
          orderRange={dailyOrderSliderRange(template.o)}
          onChangeOrders={guide.moveDailyOrders}
          onDragChange={setIsDragging}
        />
      </ScrollView>
      <GuideFooter title="立即开店" onPress={onStartOnboarding} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: ONBOARDING.bgPage },
  statusBar: { backgroundColor: ONBOARDING.primary },
  bar: { flexDirection: 'row', alignItems: 'center', backgroundColor: ONBOARDING.card },
  back: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  backIcon: { width: 20, height: 20 },
  title: {
    flex: 1,
    fontSize: TEXT.title,
    fontWeight: '600',
    color: ONBOARDING.text,
    textAlign: 'center',
  },
  blank: { width: TOUCH },
  scroll: { flex: 1 },
  content: { padding: SPACE.l },
});
