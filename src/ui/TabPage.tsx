import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, type Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useBackKey } from './androidHardwareBack';
import { useLayerChange } from './layers/tapGuard';
import { useCoveringPage, useIsHomeCovered } from './Place';
import { SteadyView } from './SteadyView';
import { SubPageView, type SubPageViewProps } from './SubPageView';

interface TabPageProps extends SubPageViewProps {
  /** A closed page keeps what was typed and chosen on it. It is drawn from its first opening on. */
  open?: boolean;
  /** The page that lay over this one was closed. */
  onUncovered?: () => unknown;
}

/**
 * A page over the home of a tab or flow. It takes the back key while it can be seen, and the tab bar
 * makes way for it. A `PageStack` draws it beside the home, not inside.
 */
export function TabPage({ open = true, ...page }: TabPageProps) {
  const [wasOpened, setWasOpened] = useState(open);
  if (open && !wasOpened) setWasOpened(true);
  return open || wasOpened ? <Page {...page} open={open} /> : null;
}

function Page({ open, onUncovered, ...page }: TabPageProps & { open: boolean }) {
  const { isCovered } = useCoveringPage(open);
  const uncover = useEffectEvent(() => onUncovered?.());
  const wasCovered = useRef(isCovered);
  useEffect(() => {
    if (wasCovered.current && !isCovered) uncover();
    wasCovered.current = isCovered;
  }, [isCovered]);
  const title = useRef<Text>(null);
  const isSeen = open && !isCovered;
  useEffect(() => {
    if (isSeen) readFrom(title.current);
  }, [isSeen]);
  useBackKey(page.onBack, open);
  useLayerChange(open);
  return (
    <SteadyView aria-hidden={isCovered || !open} style={[styles.page, !open && styles.closed]}>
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
  closed: { display: 'none' },
});
