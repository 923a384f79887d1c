import { useSyncExternalStore } from 'react';
import { startOfDay } from '../../util/days';

/** The start of today. A screen that stays open over midnight is drawn again with the new day. */
export function useToday(): Date {
  return useSyncExternalStore(listenToNewDay, readToday);
}

/** Calls back when a new day has begun, also after the phone slept. The returned function stops it. */
export function listenToNewDay(onNewDay: () => void): () => void {
  let known = readToday();
  const clock = setInterval(() => {
    const today = readToday();
    if (today === known) return;
    known = today;
    onNewDay();
  }, 1000);
  return () => clearInterval(clock);
}

let newest = startOfDay(new Date());

/** The same date until the day is over. */
function readToday(): Date {
  const today = startOfDay(new Date());
  if (today.getTime() !== newest.getTime()) newest = today;
  return newest;
}
