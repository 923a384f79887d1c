import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { SteadyView } from '../SteadyView';
import { layer } from './layerOrder';

/**
 * A hurried finger taps twice. When the first tap opens or closes a page, sheet or dialog, the second
 * would hit whatever appears in its place: so for a moment taps go nowhere.
 */
const SECOND_TAP_MS = 300;

/** So far from the first tap the second may land. */
const FINGER = 30;

interface Tap {
  x: number;
  y: number;
  time: number;
}

/** A press opens its own dialog this soon after the finger has left; an answer takes longer. */
const OWN_PRESS_MS = 80;

const taps = createStore<{ held?: 'everywhere' | Tap }>(() => ({}));
let lastTap: Tap | undefined;
let lastRelease = 0;
let release: ReturnType<typeof setTimeout> | undefined;

export function holdTaps(): void {
  hold('everywhere');
}

function hold(where: 'everywhere' | Tap): void {
  clearTimeout(release);
  taps.setState(({ held }) => ({ held: held === 'everywhere' ? held : where }));
  release = setTimeout(() => taps.setState({ held: undefined }), SECOND_TAP_MS);
}

/** For what a tap brings about: the second lands where the first did, and all else can be pressed. */
function holdSecondTap(): void {
  if (lastTap && Date.now() - lastTap.time < 2 * SECOND_TAP_MS) hold(lastTap);
}

/** Over once no second tap can come any more: who has drummed on a slow button must have stopped. */
export async function secondTap(): Promise<void> {
  do {
    await new Promise((resolve) => setTimeout(resolve, SECOND_TAP_MS));
  } while (lastTap && Date.now() - lastTap.time < SECOND_TAP_MS);
}

/** For every layer that comes and goes: holds the taps as it opens and as it closes. */
export function useLayerChange(open = true): void {
  useLayoutEffect(() => {
    if (!open) return undefined;
    holdSecondTap();
    return holdSecondTap;
  }, [open]);
}

/** The same for pages that follow one another in one place. */
export function usePageChange(page: string): void {
  useLayoutEffect(() => {
    if (page) holdSecondTap();
  }, [page]);
}

/**
 * The same for a dialog. One that comes with an answer or by itself lies where a tap may have been meant
 * for what it covers. One that the merchant has just opened can be answered at once.
 */
export function useDialogChange(): void {
  useLayoutEffect(() => {
    if (Date.now() - lastRelease < OWN_PRESS_MS) holdSecondTap();
    else holdTaps();
    return holdSecondTap;
  }, []);
}

/** Catches the held taps over all that it holds: once around the app, and within each modal layer. */
export function TapGuard({ children }: { children: ReactNode }) {
  const area = useRef<View>(null);
  const left = useRef(0);

  /** A wide browser window shows the app in its middle. */
  function measure(): void {
    area.current?.measureInWindow((x) => {
      left.current = x;
    });
  }

  /** Only watches: the tap goes on to whatever it is for. */
  function noteTap({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
    lastTap = { x: pageX - left.current, y: pageY, time: Date.now() };
    return false;
  }

  function noteRelease(): void {
    lastRelease = Date.now();
  }

  return (
    <View
      ref={area}
      onTouchEndCapture={noteRelease}
      onLayout={measure}
      onStartShouldSetResponderCapture={noteTap}
      style={styles.area}
    >
      {children}
      <Catcher />
    </View>
  );
}

function Catcher() {
  const { held } = useStore(taps);
  if (!held) return null;
  const place = held !== 'everywhere' && {
    top: held.y - FINGER,
    left: held.x - FINGER,
    width: 2 * FINGER,
    height: 2 * FINGER,
  };
  return <SteadyView style={[styles.catcher, place || StyleSheet.absoluteFill]} />;
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  catcher: { position: 'absolute', ...layer('tapCatcher') },
});
