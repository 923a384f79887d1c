import { type ReactNode, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { SteadyView } from './SteadyView';

/**
 * A hurried finger taps twice. When the first tap opens or closes a page, sheet or dialog, the second
 * would hit whatever appears in its place: so for a moment taps go nowhere.
 */
const SECOND_TAP_MS = 300;

const taps = createStore(() => ({ areHeld: false }));
let release: ReturnType<typeof setTimeout> | undefined;

export function holdTaps(): void {
  clearTimeout(release);
  taps.setState({ areHeld: true });
  release = setTimeout(() => taps.setState({ areHeld: false }), SECOND_TAP_MS);
}

/** Over once no second tap can come any more. */
export function secondTap(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, SECOND_TAP_MS));
}

/** For every layer that comes and goes: holds the taps as it opens and as it closes. */
export function useLayerChange(open = true): void {
  useLayoutEffect(() => {
    if (!open) return undefined;
    holdTaps();
    return holdTaps;
  }, [open]);
}

/** Catches the held taps over all that it holds: once around the app, and within each modal layer. */
export function TapGuard({ children }: { children: ReactNode }) {
  return (
    <View style={styles.area}>
      {children}
      <Catcher />
    </View>
  );
}

function Catcher() {
  const { areHeld } = useStore(taps);
  return areHeld && <SteadyView style={styles.catcher} />;
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  catcher: { ...StyleSheet.absoluteFill, zIndex: 100_002, elevation: 100_002 },
});
