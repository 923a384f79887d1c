import { useLayoutEffect } from 'react';
import { useIsInSight } from '../Place';

let standsAbove = false;

/**
 * For a page with large keys, on which one types on as soon as an answer is put away: while it is in sight, alerts
 * stand above the keys. So no tap on one is ever taken for the other.
 */
export function useAlertsAbove(): void {
  const isInSight = useIsInSight();
  useLayoutEffect(() => {
    standsAbove = isInSight;
    return () => {
      standsAbove = false;
    };
  }, [isInSight]);
}

export function doAlertsStandAbove(): boolean {
  return standsAbove;
}
