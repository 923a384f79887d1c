import { createContext, type RefObject, use, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { usePlace } from './Place';

/** Whether no page lies over what is drawn here. */
export const UncoveredContext = createContext(true);

/**
 * For the title of a page. A screen reader goes on from there when the page opens, and when what lay over
 * it was closed.
 */
export function usePageTitle(): RefObject<Text | null> {
  const title = useRef<Text>(null);
  const isUncovered = use(UncoveredContext);
  const isUnderLayer = useIsUnderLayer();
  const { isShown } = usePlace();
  const isInSight = isUncovered && isShown && !isUnderLayer;
  useEffect(() => {
    if (isInSight) readFrom(title.current);
  }, [isInSight]);
  return title;
}
