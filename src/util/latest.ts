/**
 * Late answers: a load takes a ticket before it asks, and drops its answer when the ticket is no
 * longer the newest.
 *
 *   const isLatest = latest.take();
 *   const answer = await load();
 *   if (!isLatest()) return;
 */
interface Latest {
  /** Makes every earlier ticket stale and returns the question "is mine still the newest?". */
  take(): () => boolean;
  /** The question "has nobody taken a ticket since?", for who only watches. */
  watch(): () => boolean;
  /** Makes every ticket stale: the screen closed, or the shop changed. */
  drop(): void;
}

export function createLatest(): Latest {
  let newest = 0;

  function watch() {
    const mine = newest;
    return () => mine === newest;
  }

  return {
    take() {
      newest += 1;
      return watch();
    },
    watch,
    drop() {
      newest += 1;
    },
  };
}
