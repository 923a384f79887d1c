import { listenToNewOwner } from '../session/appEvents';

/** By then the service's lists mostly know what was done. */
const USUAL_LAG_MS = 5000;

const looks = new Set<ReturnType<typeof setTimeout>>();

listenToNewOwner(() => {
  looks.forEach(clearTimeout);
  looks.clear();
});

/**
 * What was done just now, here or on another phone, the service's lists don't know yet: looks when they do,
 * unless the shop was left by then.
 */
export function lookLater(look: () => unknown): void {
  const timer = setTimeout(() => {
    looks.delete(timer);
    look();
  }, USUAL_LAG_MS);
  looks.add(timer);
}
