import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useBackKey } from './androidHardwareBack';
import { useLayerChange } from './layers/useLayerChange';
import { UncoveredContext, useCoveringPage, useIsHomeCovered } from './Place';
import { SteadyView } from './SteadyView';
import { SubPageView, type SubPageViewProps } from './SubPageView';

interface TabPageProps extends SubPageViewProps {
  /** The page that lay over this one was closed. */
  onUncovered?: () => unknown;
}

/**
 * A page over the home of a tab or flow. It takes the back key while it can be seen, and the tab bar
 * makes way for it. A `PageStack` draws it beside the home, not inside.
 */
export function TabPage({ onUncovered, ...page }: TabPageProps) {
  const isCovered = useCoveringPage();
  const uncover = useEffectEvent(() => onUncovered?.());
  const wasCovered = useRef(isCovered);
  useEffect(() => {
    if (wasCovered.current && !isCovered) uncover();
    wasCovered.current = isCovered;
  }, [isCovered]);
  useBackKey(page.onBack);
  useLayerChange();
  return (
    <SteadyView aria-hidden={isCovered} style={styles.page}>
      <UncoveredContext value={!isCovered}>
        <SubPageView {...page} />
      </UncoveredContext>
    </SteadyView>
  );
}

/** What a tab or flow shows while no page is open. It stays as it was below its pages. */
export function TabHome({ children }: { children: ReactNode }) {
  const isCovered = useIsHomeCovered();
  return (
    <SteadyView aria-hidden={isCovered} style={styles.home}>
      <UncoveredContext value={!isCovered}>{children}</UncoveredContext>
    </SteadyView>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1 },
  page: { ...StyleSheet.absoluteFill },
});
