import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { hasPushKit } from '../../platform/pushModule';
import { endWork } from '../../records/atWork';
import type { Rows } from '../../records/rows';
import { useIsInSight } from '../Place';

const LOOK_EVERY_MS = 60_000;

/**
 * Keeps a list up to date while it is drawn. It hears what was done with its rows elsewhere in the app. Of what is done
 * on other phones push messages tell; without a kit for them, a shared list in sight looks for itself.
 */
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
  const look = useEffectEvent(() => void rows.reload());
  useEffect(() => {
    if (!isInSight || !isShared || hasPushKit()) return undefined;
    const clock = setInterval(() => look(), LOOK_EVERY_MS);
    return () => clearInterval(clock);
  }, [isInSight, isShared]);
}
