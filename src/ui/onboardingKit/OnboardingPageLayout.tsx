import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FormScrollView } from '../forms/FormScrollView';
import {
  pinnedFooterLayoutStyles,
  pinnedFooterScrollProps,
  usePinnedFooterScrollBottomPad,
} from '../forms/keyboardHelpers';
import { ManagedStatusBar } from '../ManagedStatusBar';
import { SPACE } from '../palette';
import { OnboardingNavBar } from './OnboardingNavBar';
import { ONBOARDING } from './onboardingPalette';

export interface OnboardingPageLayoutProps {
  navTitle: string;
  onBack: () => unknown;
  children?: ReactNode;
  scroll?: boolean;
  /** What the page holds is being sent: whatever was changed now would be lost. */
  busy?: boolean;
  /** The buttons of the page, docked at the bottom over the content. */
  footer?: ReactNode;
  /** More room below the scrolling content, for long pages. */
  scrollBottomExtra?: number;
}

/** The room that a page with a docked footer keeps free below its content. */
export const ONBOARDING_FOOTER_RESERVE = 176;

export function OnboardingPageLayout({
  navTitle,
  onBack,
  children,
  scroll = false,
  busy = false,
  footer,
  scrollBottomExtra = 0,
}: OnboardingPageLayoutProps) {
  const { bottom } = useSafeAreaInsets();
  const room = footer ? ONBOARDING_FOOTER_RESERVE + Math.max(bottom, 12) : 16 + bottom;
  const roomWithKeyboard = usePinnedFooterScrollBottomPad(room + scrollBottomExtra);

  return (
    <View style={styles.page}>
      <ManagedStatusBar barStyle="light-content" backgroundColor={ONBOARDING.primary} />
      <OnboardingNavBar title={navTitle} onBack={onBack} />
      <View style={pinnedFooterLayoutStyles.mainBelowNav}>
        {scroll ? (
          <FormScrollView
            isSaving={busy}
            contentContainerStyle={[
              styles.body,
              !footer && styles.stretched,
              { paddingBottom: room + scrollBottomExtra },
            ]}
            dragHidesKeyboard
            {...pinnedFooterScrollProps}
          >
            {children}
          </FormScrollView>
        ) : (
          <View
            style={[
              styles.body,
              styles.filled,
              { paddingBottom: footer ? roomWithKeyboard : room },
            ]}
          >
            {children}
          </View>
        )}
        {footer && (
          <View
            style={[
              pinnedFooterLayoutStyles.footerDocked,
              styles.footer,
              { paddingBottom: Math.max(16, bottom) },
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
  page: { flex: 1, backgroundColor: ONBOARDING.bgPage },
  body: { paddingTop: SPACE.l, paddingHorizontal: SPACE.l },
  stretched: { flexGrow: 1 },
  filled: { flex: 1 },
  footer: {
    gap: SPACE.s,
    paddingTop: SPACE.s,
    paddingHorizontal: 20,
    backgroundColor: ONBOARDING.bgPage,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: ONBOARDING.border,
  },
});
