import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { endWork } from '../../records/atWork';
import type { Rows } from '../../records/rows';
import { useIsInSight } from '../Place';

/** Keeps a list up to date while it is drawn: it hears what was done with its rows elsewhere in the app. */
export function useFreshRows<Row>({ store, isShared, ...rows }: Rows<Row>): void {
  const isInSight = useIsInSight();
  const begin = useEffectEvent(() => {
    rows.standAtTop(true);
    return rows.followChanges();
  });
  const come = useEffectEvent(() => {
    // Who has just come here is not at work on the list yet.
    endWork();
    rows.awaitNext();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another store is another list.
  useLayoutEffect(() => begin(), [store]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another store is another list.
  useEffect(() => {
    if (isInSight && isShared) come();
  }, [isInSight, isShared, store]);
}
