import { type RefObject, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { useIsInSight } from './Place';

/**
 * For the title of a page. A screen reader goes on from there when the page opens, and when what lay over
 * it was closed.
 */
export function usePageTitle(): RefObject<Text | null> {
  const title = useRef<Text>(null);
  const isUnderLayer = useIsUnderLayer();
  const isInSight = useIsInSight() && !isUnderLayer;
  useEffect(() => {
    if (isInSight) readFrom(title.current);
  }, [isInSight]);
  return title;
}
