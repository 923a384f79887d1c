/** Who touched the phone so short a time ago is at work on what it shows. */
const AT_WORK_MS = 10_000;

/** Within this time nobody has read what has just come into sight. */
const GLANCE_MS = 300;

let lastTouch = 0;
let cameAt = 0;

/** Called at every touch, wherever it lands. */
export function noteTouch(): void {
  lastTouch = Date.now();
}

/**
 * Whoever puts the phone away is done, and whoever has just come to a list is not at work on it yet: they see
 * it as it is.
 */
export function endWork(): void {
  lastTouch = 0;
  cameAt = Date.now();
}

/** Whether nobody can have aimed yet at anything that one has come to. */
export function hasJustCome(): boolean {
  return Date.now() - cameAt < GLANCE_MS;
}

/** How long it is until whoever touched the phone last has rested; 0 when nobody is at work. */
export function untilRest(): number {
  const rested = Date.now() - lastTouch;
  // Somebody may have set the clock back meanwhile.
  return rested >= 0 && rested < AT_WORK_MS ? AT_WORK_MS - rested : 0;
}

/** Whether nobody has touched the phone since that moment. */
export function hasRestedSince(moment: number): boolean {
  return lastTouch <= moment;
}

/** What moves by itself waits until nobody is at work. Of several things the newest counts. */
export function createRest() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return { wait, stop: () => clearTimeout(timer) };

  /** Runs at once, or after some quiet seconds. */
  function wait(run: () => void): void {
    clearTimeout(timer);
    const left = untilRest();
    if (left > 0) timer = setTimeout(() => wait(run), left);
    else run();
  }
}
