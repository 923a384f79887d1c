import { type RefObject, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { useWayBack } from './layers/wayBack';
import { useIsInSight } from './Place';

/**
 * For the title of a page. A screen reader goes on from there when the page opens, and when it closes, from
 * what has opened it.
 */
export function usePageTitle(): RefObject<Text | null> {
  const title = useRef<Text>(null);
  const isUnderLayer = useIsUnderLayer();
  const isInSight = useIsInSight() && !isUnderLayer;
  useEffect(() => {
    if (isInSight) readFrom(title.current);
  }, [isInSight]);
  useWayBack();
  return title;
}
