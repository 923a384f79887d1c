import { type RefObject, useEffect, useRef, useState } from 'react';
import type { Text } from 'react-native';
import { lastPressed, readFrom } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { useIsInSight } from './Place';

/**
 * For the title of a page. A screen reader goes on from there when the page opens, and when it closes, from
 * what has opened it.
 */
export function usePageTitle(): RefObject<Text | null> {
  const title = useRef<Text>(null);
  const [opener] = useState(lastPressed);
  const isUnderLayer = useIsUnderLayer();
  const isInSight = useIsInSight() && !isUnderLayer;
  useEffect(() => {
    if (isInSight) readFrom(title.current);
  }, [isInSight]);
  // Once the page below is in sight again. Where what was pressed there has gone, its title is read.
  useEffect(() => () => void setTimeout(() => readFrom(opener)), [opener]);
  return title;
}
