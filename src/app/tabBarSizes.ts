export const TAB_BAR_CONTENT_HEIGHT = 54;
export const TAB_BAR_CENTER_ICON_SIZE = 51;

/** The part of the bar that stays free below the tabs. */
export function tabBarBottomGap(bottomInset: number): number {
  return Math.max(bottomInset, 6);
}

export function tabBarTotalHeight(bottomInset: number): number {
  return TAB_BAR_CONTENT_HEIGHT + tabBarBottomGap(bottomInset);
}

/** How far the message button keeps from the window's lower edge, so that it never covers the bar. */
export function messageFabBottomClearance(bottomInset: number): number {
  const iconOverhang = Math.max(0, TAB_BAR_CENTER_ICON_SIZE - TAB_BAR_CONTENT_HEIGHT);
  return tabBarTotalHeight(bottomInset) + iconOverhang + 10;
}
