import { useEffect } from 'react';
import { announce } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { useIsInSight } from './Place';

/** What appears by itself is told to who cannot see it: once for each text, while its page is in sight. */
export function useAnnounced(text: string | undefined): void {
  const isUnderLayer = useIsUnderLayer();
  const isInSight = useIsInSight() && !isUnderLayer;
  useEffect(() => {
    if (text && isInSight) announce(text);
  }, [text, isInSight]);
}
