import { createContext, type RefObject, use, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { readFrom } from '../platform/screenReader';
import { useIsUnderLayer } from './layers/LayerGround';
import { usePlace } from './Place';

/** Whether no page lies over what is drawn here. */
export const UncoveredContext = createContext(true);

/** Whether what is drawn here can be seen: its tab is open, and no page lies over it. */
export function useIsInSight(): boolean {
  const isUncovered = use(UncoveredContext);
  return usePlace().isShown && isUncovered;
}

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
