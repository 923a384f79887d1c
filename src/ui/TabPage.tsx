import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, type Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useBackKey } from './androidHardwareBack';
import { useLayerChange } from './layers/tapGuard';
import { useCoveringPage, useIsHomeCovered } from './Place';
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
  const title = useRef<Text>(null);
  useEffect(() => {
    if (!isCovered) readFrom(title.current);
  }, [isCovered]);
  useBackKey(page.onBack);
  useLayerChange();
  return (
    <SteadyView aria-hidden={isCovered} style={styles.page}>
      <SubPageView {...page} titleRef={title} />
    </SteadyView>
  );
}

/** What a tab or flow shows while no page is open. It stays as it was below its pages. */
export function TabHome({ children }: { children: ReactNode }) {
  return (
    <SteadyView aria-hidden={useIsHomeCovered()} style={styles.home}>
      {children}
    </SteadyView>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1 },
  page: { ...StyleSheet.absoluteFill },
});
