import { lookLater } from '../records/lookLater';
import { type OrdersChange, ordersChanged } from '../session/appEvents';
import { together } from '../util/together';

/** However many orders come within this time, the service is asked but once more for them. */
const MOMENT_MS = 1000;

/**
 * Tells a tab that orders came or changed: at once where it is seen, else when one comes back to it. What the
 * merchant did shows already: whichever list is in sight when the service knows of it, too, is read again.
 */
export function createOrderNews(show: () => void, reload = show) {
  let isSeen = true;
  let isOwed = false;
  let moment: ReturnType<typeof setTimeout> | undefined;

  return {
    /** Begins to listen. The returned function ends that. */
    listen: () => together(ordersChanged.listen(tell), stop),
    isSeen: () => isSeen,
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
  };

  function tell(change?: OrdersChange): void {
    const look = () => isSeen && reload();
    if (change === 'refused') look();
    if (change === 'byMerchant') lookLater(look);
    isOwed ||= !change;
    tellNow();
  }

  function tellNow(): void {
    if (!isSeen || !isOwed || moment !== undefined) return;
    isOwed = false;
    moment = setTimeout(() => {
      moment = undefined;
      tellNow();
    }, MOMENT_MS);
    show();
  }

  function stop(): void {
    isSeen = false;
    clearTimeout(moment);
  }
}
