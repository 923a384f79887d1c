import { useSyncExternalStore } from 'react';
import { startOfDay } from '../../util/days';

/** The start of today. A screen that stays open over midnight is drawn again with the new day. */
export function useToday(): Date {
  return useSyncExternalStore(listenToNewDay, readToday);
}

/** Where the phone's clock runs ahead, the service still counts the old day for so long. */
const MOST_AHEAD_MS = 60_000;

/**
 * Calls back when a new day has begun, also after the phone slept, and once more when it has for the service,
 * too. The returned function stops it.
 */
export function listenToNewDay(onNewDay: () => void): () => void {
  let known = readToday();
  let again: ReturnType<typeof setTimeout> | undefined;
  const clock = setInterval(() => {
    const today = readToday();
    if (today === known) return;
    known = today;
    onNewDay();
    again = setTimeout(onNewDay, MOST_AHEAD_MS);
  }, 1000);
  return () => {
    clearInterval(clock);
    clearTimeout(again);
  };
}

let newest = startOfDay(new Date());

/** The same date until the day is over. */
function readToday(): Date {
  const today = startOfDay(new Date());
  if (today.getTime() !== newest.getTime()) newest = today;
  return newest;
}
