import { type ReactNode, useLayoutEffect, useRef } from 'react';
import {
  AppState,
  type GestureResponderEvent,
  type HostInstance,
  StyleSheet,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { leaveField } from '../../platform/keyboard';
import { watchPresses } from '../../platform/screenReader';
import { endWork, noteTouch } from '../../records/atWork';
import { SteadyView } from '../SteadyView';
import { layer } from './layerOrder';

/**
 * A drumming finger never answers what it hasn't read: where something else than what it tapped has come to lie
 * under it, its next taps go nowhere until it has rested. Everything else can be pressed at once.
 */
const REST_MS = 500;

/** Between the taps of who drums on a slow button, at most. */
const DRUM_MS = 600;

/** So far from the last tap the next ones may land. */
const FINGER = 30;

/** A press opens its own dialog this soon after the finger has left; an answer takes longer. */
const OWN_PRESS_MS = 80;

interface Tap {
  x: number;
  y: number;
  /** Far from the one before it, as while somebody types a number. */
  isElsewhere: boolean;
}

const taps = createStore<{ held?: Tap }>(() => ({}));
let lastTap: Tap | undefined;
/** What lies there, unless something has covered it since, and how far down it reached. */
let tapped: { thing: HostInstance; bottom: number } | undefined;
let lastSecondTap = 0;
let lastRelease = 0;
let heldSince = 0;
let rest = REST_MS;
let release: ReturnType<typeof setTimeout> | undefined;

AppState.addEventListener('change', (state) => {
  if (state !== 'active') endWork();
});

/**
 * Called when something else comes to lie where the last tap was, however long ago: a page that waits for an
 * answer closes just as one presses again. Pages and dialogs do so by themselves.
 */
export function holdTappedPlace(restMs = REST_MS): void {
  if (!lastTap) return;
  tapped = undefined;
  heldSince = Date.now();
  rest = restMs;
  taps.setState({ held: lastTap });
  clearTimeout(release);
  // Nobody has seen it before it is painted.
  requestAnimationFrame(waitForRest);
}

/** Called when it may have: not under a "+" that has added a row below it, nor under a tab whose list has come. */
export function holdIfMoved(): void {
  // Once everything stands where it will be painted.
  queueMicrotask(() => {
    if (!tapped?.bottom || bottomOf(tapped.thing) !== tapped.bottom) holdTappedPlace();
  });
}

/** 0 once it has gone. A phone knows no place of a link within a text, either. */
function bottomOf(thing: HostInstance): number {
  return thing.getBoundingClientRect().bottom;
}

/**
 * Begins anew with every tap that is caught. A finger that takes no rest for twice as long must mean it, as one that
 * goes back page by page.
 */
function waitForRest(): void {
  clearTimeout(release);
  const left = heldSince + 2 * rest - Date.now();
  release = setTimeout(() => taps.setState({ held: undefined }), Math.min(rest, left));
}

/** Over once nobody has tapped twice in one place for so long: who has drummed on a slow button must have stopped. */
export async function secondTap(): Promise<void> {
  let left = DRUM_MS;
  while (left > 0) {
    await new Promise((resolve) => setTimeout(resolve, left));
    left = lastSecondTap + DRUM_MS - performance.now();
  }
}

/** Whether the merchant has just pressed something, and what appears now is what they wanted. */
export function hasJustPressed(): boolean {
  return Date.now() - lastRelease < OWN_PRESS_MS;
}

/** Whether the last tap landed elsewhere than the one before it, as while somebody types a number. */
export function hasTappedElsewhere(): boolean {
  return !!lastTap?.isElsewhere;
}

/**
 * For every page, sheet and dialog, and, with a name for each, for pages that follow one another in one place.
 * What it covers keeps neither the keyboard, which would lie over it, nor the focus, for which scroll views of
 * Android 10 take the first tap. A field of its own gets both after that.
 */
export function useLayerChange(page = ''): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page is another layer
  useLayoutEffect(() => {
    holdTappedPlace();
    leaveField();
    return holdTappedPlace;
  }, [page]);
}

/** Catches the held taps within all that it holds: once around the app, and within each modal layer. */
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
  function noteTap({ target, nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
    const [x, y] = [pageX - left.current, pageY];
    const isElsewhere = !!lastTap && Math.hypot(x - lastTap.x, y - lastTap.y) > FINGER;
    lastTap = { x, y, isElsewhere };
    if (!isElsewhere) lastSecondTap = performance.now();
    const isCaught = !isElsewhere && taps.getState().held;
    if (!isCaught) tapped = { thing: target, bottom: bottomOf(target) };
    noteTouch();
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
      {...watchPresses(noteTouch)}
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
  const place = { top: held.y - FINGER, left: held.x - FINGER };
  return <SteadyView onStartShouldSetResponder={catchTap} style={[styles.catcher, place]} />;
}

function catchTap(): true {
  waitForRest();
  return true;
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  catcher: {
    position: 'absolute',
    width: 2 * FINGER,
    height: 2 * FINGER,
    ...layer('tapCatcher'),
  },
});
