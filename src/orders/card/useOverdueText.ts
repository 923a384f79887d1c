import { useSyncExternalStore } from 'react';
import { type OverdueMeal, overdueText } from '../overdueMeal';

/** How long a meal is overdue, second by second. Cards of orders that are in time are not drawn again. */
export function useOverdueText(meal: OverdueMeal): string | undefined {
  const isOverdue = meal.overdueSince !== undefined;
  return useSyncExternalStore(isOverdue ? listenToSeconds : listenToNothing, () =>
    overdueText(meal),
  );
}

function listenToSeconds(onSecond: () => void): () => void {
  const clock = setInterval(onSecond, 1000);
  return () => clearInterval(clock);
}

function listenToNothing(): () => void {
  return () => {};
}
