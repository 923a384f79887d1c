import { ordersChanged, orderUnclear } from '../session/appEvents';
import { together } from '../util/together';

/** However many orders come within this time, the service is asked but once more for them. */
const MOMENT_MS = 1000;

/** The service's lists lag behind, mostly for less than one pause between two looks, and seldom for all. */
const LOOK_EVERY_MS = 5000;
const LOOKS = 3;

/**
 * Tells a tab that orders came or changed elsewhere: at once, or when one comes back to it. What was done on this
 * phone shows already. Where that left open what becomes of the order, the list in sight is read again until the
 * service's lists know it.
 */
export function createOrderNews(show: () => void, reload = show) {
  let isSeen = true;
  let isOwed = false;
  let moment: ReturnType<typeof setTimeout> | undefined;
  let looks: ReturnType<typeof setInterval> | undefined;
  let looksLeft = 0;

  return {
    /** Begins to listen. The returned function ends that. */
    listen: () => together(ordersChanged.listen(tell), orderUnclear.listen(keepLooking), stop),
    keepLooking,
    isSeen: () => isSeen,
    setSeen(isSeenNow: boolean): void {
      isSeen = isSeenNow;
    },
    /** Shows what came while the tab was hidden. Returns whether there was anything. */
    catchUp(): boolean {
      const wasOwed = isOwed;
      if (wasOwed) showNow();
      return wasOwed;
    },
  };

  function tell(): void {
    isOwed = true;
    if (!moment) tellNow();
  }

  function tellNow(): void {
    moment = undefined;
    if (!isSeen || !isOwed) return;
    moment = setTimeout(tellNow, MOMENT_MS);
    showNow();
  }

  function showNow(): void {
    isOwed = false;
    show();
    // The service's lists may not know of it yet.
    keepLooking();
  }

  function keepLooking(): void {
    // Where it looks already, the next look comes early.
    looksLeft = looks ? LOOKS + 1 : LOOKS;
    looks ??= setInterval(look, LOOK_EVERY_MS);
  }

  function look(): void {
    looksLeft -= 1;
    if (looksLeft === 0) stopLooking();
    if (isSeen) reload();
  }

  function stopLooking(): void {
    clearInterval(looks);
    looks = undefined;
  }

  function stop(): void {
    clearTimeout(moment);
    moment = undefined;
    stopLooking();
  }
}
