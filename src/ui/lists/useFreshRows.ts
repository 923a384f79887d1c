import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { endWork } from '../../records/atWork';
import type { Rows } from '../../records/rows';
import { useIsInSight } from '../Place';

/** Nobody tells this phone all that is done on another one. */
const LOOK_EVERY_MS = 60_000;

/**
 * Keeps a list up to date while it is drawn. It hears what was done with its rows elsewhere in the app, and
 * while it is in sight, a shared one looks for itself what became of them.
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
  useLooks(() => rows.reload(), isShared);
}

/** Looks once a minute what others have changed, while it is in sight. */
export function useLooks(look: () => unknown, isOn = true): void {
  const isInSight = useIsInSight();
  const lookNow = useEffectEvent(() => void look());
  useEffect(() => {
    if (!isInSight || !isOn) return undefined;
    const clock = setInterval(() => lookNow(), LOOK_EVERY_MS);
    return () => clearInterval(clock);
  }, [isInSight, isOn]);
}
