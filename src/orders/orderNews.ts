/** However many orders come within this time, the service is asked but once more for them. */
const MOMENT_MS = 1000;

/** Tells a tab that orders came or changed: at once where it is seen, else when one comes back to it. */
export function createOrderNews(show: () => void) {
  let isSeen = true;
  let isOwed = false;
  let moment: ReturnType<typeof setTimeout> | undefined;

  return {
    tell(): void {
      isOwed = true;
      tellNow();
    },
    setSeen(isSeenNow: boolean): void {
      isSeen = isSeenNow;
    },
    /** Shows what came while the tab was hidden. Returns whether there was anything. */
    catchUp(): boolean {
      const wasOwed = isOwed;
      isOwed = false;
      if (wasOwed) show();
      return wasOwed;
    },
    stop: () => clearTimeout(moment),
  };

  function tellNow(): void {
    if (!isSeen || !isOwed || moment !== undefined) return;
    isOwed = false;
    moment = setTimeout(() => {
      moment = undefined;
      tellNow();
    }, MOMENT_MS);
    show();
  }
}
