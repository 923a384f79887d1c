/** Between the taps of who drums on a slow button, at most. */
const DRUM_MS = 600;

/** So far from the last tap the next ones may land, and still be in one place. */
export const FINGER = 30;

/** A press opens its own dialog this soon after the finger has left; an answer takes longer. */
const OWN_PRESS_MS = 80;

export interface Tap {
  x: number;
  y: number;
  /** Far from the one before it, as while somebody types a number. */
  isElsewhere: boolean;
}

let last: Tap | undefined;
let lastSecondTap = 0;
let lastRelease = 0;

/** Called at every tap, also at one that goes nowhere. */
export function noteTap({ x, y }: Pick<Tap, 'x' | 'y'>): void {
  const isElsewhere = !!last && Math.hypot(x - last.x, y - last.y) > FINGER;
  last = { x, y, isElsewhere };
  if (!isElsewhere) lastSecondTap = performance.now();
}

/** Called when the finger leaves. */
export function noteRelease(): void {
  lastRelease = Date.now();
}

export function lastTap(): Tap | undefined {
  return last;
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
  return !!last?.isElsewhere;
}
