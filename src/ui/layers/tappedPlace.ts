import type { HostInstance } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { lastTap, type Tap } from './lastTaps';

/**
 * A drumming finger never answers what it hasn't read: where something else than what it tapped has come to lie
 * under it, its next taps go nowhere until it has rested. Everything else can be pressed at once.
 */
const REST_MS = 500;

/** Where taps go nowhere for now: `TapGuard` catches them. */
export const heldPlace = createStore<{ held?: Tap }>(() => ({}));
/** What lies where the last tap was, unless something has covered it since, and how far down it reached. */
let tapped: { thing: HostInstance; bottom: number } | undefined;
let heldSince = 0;
let rest = REST_MS;
let release: ReturnType<typeof setTimeout> | undefined;

/** Called with what lies under the last tap. One that was caught has not reached it. */
export function noteTapped(thing: HostInstance): void {
  const isCaught = !lastTap()?.isElsewhere && heldPlace.getState().held;
  if (!isCaught) tapped = { thing, bottom: bottomOf(thing) };
}

/**
 * Called when something else comes to lie where the last tap was, however long ago: a page that waits for an
 * answer closes just as one presses again. Pages and dialogs do so by themselves.
 */
export function holdTappedPlace(restMs = REST_MS): void {
  const held = lastTap();
  if (!held) return;
  tapped = undefined;
  heldSince = Date.now();
  rest = restMs;
  heldPlace.setState({ held });
  clearTimeout(release);
  // Nobody has seen it before it is painted.
  requestAnimationFrame(waitForRest);
}

/** For a press after which something else stands under the finger: the next row, or the way to undo it. */
export function thenHold<Args extends unknown[]>(press: (...args: Args) => unknown) {
  return (...args: Args): void => {
    press(...args);
    holdTappedPlace();
  };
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
export function waitForRest(): void {
  clearTimeout(release);
  const left = heldSince + 2 * rest - Date.now();
  release = setTimeout(() => heldPlace.setState({ held: undefined }), Math.min(rest, left));
}
