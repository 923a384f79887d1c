import { Animated } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { placeAfterDrag } from './placeAfterDrag';

interface DragState {
  /** The place of the dragged row, and where it would stand now. */
  from?: number;
  to?: number;
  /** Of the dragged row. */
  height: number;
}

/** A finger that strays no farther than this has only pressed. */
const TAP_DISTANCE = 6;
/** So close to an edge of the list the finger makes it scroll, and at the edge itself so fast. */
const EDGE = 64;
const POINTS_A_MS = 0.8;

export type RowDrag = ReturnType<typeof createRowDrag>;

/** A row that is dragged through its list, which scrolls when the finger comes to an edge. */
export function createRowDrag(scrollTo: (offset: number) => void) {
  const store = createStore<DragState>(() => ({ height: 0 }));
  /** How far the row is drawn from its place. */
  const offset = new Animated.Value(0);
  const heights = new Map<string, number>();
  let keys: readonly string[] = [];
  /** The upper and lower edge of what one sees of the list, on the screen. */
  let edges: { top: number; bottom: number } | undefined;
  let scrolled = 0;
  let finger = 0;
  let start = { finger: 0, scrolled: 0 };
  let hasMoved = false;
  let frame = 0;

  return { store, offset, measure, scroll, grab, see, move, release };

  function measure(key: string, height: number): void {
    heights.set(key, height);
  }

  /** The list stands so far down now. */
  function scroll(distance: number): void {
    scrolled = distance;
    follow();
  }

  function see(top: number, bottom: number): void {
    edges = { top, bottom };
  }

  /** A finger takes the row with that place among the rows with these keys. */
  function grab(rows: readonly string[], index: number, at: number): void {
    keys = rows;
    finger = at;
    start = { finger, scrolled };
    hasMoved = false;
    offset.setValue(0);
    const height = heights.get(keys[index] ?? '') ?? 0;
    store.setState({ from: index, to: index, height });
    frame = requestAnimationFrame((now) => scrollAtEdge(now, now));
  }

  function move(to: number): void {
    finger = to;
    hasMoved ||= Math.abs(finger - start.finger) > TAP_DISTANCE;
    follow();
  }

  /** Returns where the row came from and where it goes; nothing when it was only pressed. */
  function release(): { from: number; to: number } | undefined {
    cancelAnimationFrame(frame);
    const { from, to } = store.getState();
    store.setState(store.getInitialState(), true);
    offset.setValue(0);
    return hasMoved && from !== undefined && to !== undefined ? { from, to } : undefined;
  }

  function follow(): void {
    const { from, to: before, height } = store.getState();
    if (from === undefined || !hasMoved) return;
    const all = keys.map((key) => heights.get(key) ?? height);
    const distance = finger - start.finger + scrolled - start.scrolled;
    const above = sum(all.slice(0, from));
    const below = sum(all.slice(from + 1));
    offset.setValue(Math.min(below, Math.max(-above, distance)));
    const to = placeAfterDrag(all, from, distance);
    if (to !== before) store.setState({ to });
  }

  function scrollAtEdge(before: number, now: number): void {
    const { top, bottom } = edges ?? { top: -Infinity, bottom: Infinity };
    const depth = Math.max(0, finger - bottom + EDGE) - Math.max(0, top + EDGE - finger);
    const speed = Math.min(1, Math.max(-1, depth / EDGE)) * POINTS_A_MS;
    if (hasMoved && speed !== 0) scrollTo(Math.max(0, scrolled + speed * (now - before)));
    frame = requestAnimationFrame((next) => scrollAtEdge(now, next));
  }
}

/** How far a row makes way for the dragged one. */
export function shiftOf({ from, to, height }: DragState, index: number): number {
  if (from === undefined || to === undefined) return 0;
  if (from < index && index <= to) return -height;
  return to <= index && index < from ? height : 0;
}

function sum(values: readonly number[]): number {
  return values.reduce((total, value) => total + value, 0);
}
