import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BalancedText } from '../../ui/BalancedText';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { pinnedFooterLayoutStyles } from '../../ui/forms/keyboardHelpers';
import { ManagedStatusBar } from '../../ui/ManagedStatusBar';
import { OnboardingNavBar } from '../../ui/onboardingKit/OnboardingNavBar';
import { Phase2Header } from '../../ui/onboardingKit/Phase2Header';
import { SPACE, TEXT } from '../../ui/palette';
import { useIsSavingPage } from './saving';
import { SHOP_DECORATION } from './shopDecorationPalette';

interface ShopDecorationPageChromeProps {
  onBack: () => unknown;
  stepIndex: 1 | 2 | 3;
  headline: string;
  sub: string;
  tip: string;
  /** Docked at the bottom, over the fields. */
  footer?: ReactNode;
  /** More room below the fields, for a high footer. */
  scrollBottomExtra?: number;
  children: ReactNode;
}

const STEP_TOTAL = 3;
const FOOTER_RESERVE = 112;

/** The frame of the pages on which a shop is decorated. */
export function ShopDecorationPageChrome({
  onBack,
  stepIndex,
  headline,
  sub,
  tip,
  footer,
  scrollBottomExtra = 0,
  children,
}: ShopDecorationPageChromeProps) {
  const { bottom } = useSafeAreaInsets();
  const isSaving = useIsSavingPage();
  return (
    <View style={styles.page}>
      <ManagedStatusBar barStyle="light-content" backgroundColor={SHOP_DECORATION.primary} />
      <OnboardingNavBar title="阶段二·店铺装修" onBack={onBack} />
      <View style={pinnedFooterLayoutStyles.mainBelowNav}>
        <FormScrollView
          isSaving={isSaving}
          dragHidesKeyboard
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            styles.body,
            { paddingBottom: FOOTER_RESERVE + scrollBottomExtra + bottom },
          ]}
        >
          <Phase2Header
            headline={headline}
            sub={sub}
            stepIndex={stepIndex}
            stepTotal={STEP_TOTAL}
            trackColor={SHOP_DECORATION.track}
          />
          <BalancedText style={styles.tip}>{tip}</BalancedText>
          {children}
        </FormScrollView>
        {footer && (
          <View
            style={[
              pinnedFooterLayoutStyles.footerDocked,
              styles.footer,
              { paddingBottom: Math.max(SPACE.m, bottom) },
            ]}
          >
            {footer}
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHOP_DECORATION.pageBg },
  body: { paddingTop: SPACE.l, paddingHorizontal: SHOP_DECORATION.padH },
  tip: {
    padding: SPACE.m,
    borderRadius: 10,
    backgroundColor: SHOP_DECORATION.tipBg,
    color: SHOP_DECORATION.primary,
    fontSize: TEXT.small,
    fontWeight: '600',
    lineHeight: 20,
    overflow: 'hidden',
  },
  footer: {
    paddingTop: SPACE.m,
    paddingHorizontal: SHOP_DECORATION.padH,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: SHOP_DECORATION.divider,
    backgroundColor: SHOP_DECORATION.pageBg,
    boxShadow: '0 -2px 8px rgba(31, 39, 51, 0.05)',
  },
});
