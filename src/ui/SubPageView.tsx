import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ManagedStatusBar } from './ManagedStatusBar';
import { PageHeader } from './PageHeader';
import { NAV_HEADER_BACKGROUND, SHADE } from './palette';

export const MODAL_SHEET_BOTTOM_EXTRA_PX = 16;

/** The room below the last control of a bottom sheet. */
export function modalSheetBottomPadding(bottomInset: number): number {
  return bottomInset + MODAL_SHEET_BOTTOM_EXTRA_PX;
}

export interface SubPageViewProps {
  title?: string;
  onBack: () => unknown;
  children?: ReactNode;
  rightButton?: ReactNode;
  /** Takes the middle of the bar in place of the title. */
  centerElement?: ReactNode;
  hideNavigationBar?: boolean;
  /** White with dark words, as messages are. */
  isLight?: boolean;
}

/** The frame of a sub-page. The back key is its screen's own business. */
export function SubPageView({
  hideNavigationBar,
  isLight = false,
  children,
  ...header
}: SubPageViewProps) {
  return (
    <View style={[styles.page, isLight && styles.light]}>
      <ManagedStatusBar
        barStyle={isLight ? 'dark-content' : 'light-content'}
        backgroundColor={isLight ? SHADE.white : NAV_HEADER_BACKGROUND}
      />
      {!hideNavigationBar && <PageHeader {...header} isLight={isLight} />}
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.page },
  light: { backgroundColor: SHADE.white },
  content: { flex: 1 },
});
