import { useLayoutEffect, useRef, useState } from 'react';
import type { FlatListProps, ViewToken } from 'react-native';
import { holdTaps } from '../layers/tapGuard';
import { usePlace } from '../Place';

/**
 * For a list that is brought up to date while somebody works on it. What one looks at keeps its
 * place when rows come or go above it. Where that can't be, as at the top of the list, the rows move,
 * and for a moment taps go nowhere: they were meant for the row that stood there.
 */
export function useSteadyRows<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
): Pick<
  FlatListProps<Row>,
  'maintainVisibleContentPosition' | 'viewabilityConfig' | 'onViewableItemsChanged'
> {
  const { isShown } = usePlace();
  const inSight = useRef<ViewToken[]>([]);
  // The list takes no other function later.
  const [onViewableItemsChanged] = useState(() => (change: { viewableItems: ViewToken[] }) => {
    inSight.current = change.viewableItems;
  });

  useLayoutEffect(() => {
    const [first] = inSight.current;
    if (!isShown || !first) return;
    const at = rows.findIndex((row) => keyOf(row) === first.key);
    const wasAtTop = first.index === 0;
    const areSame = inSight.current.every(({ key }, index) => {
      const row = rows[at + index];
      return row !== undefined && keyOf(row) === key;
    });
    if (!areSame || (wasAtTop && at > 0)) holdTaps();
  }, [rows, keyOf, isShown]);

  return { maintainVisibleContentPosition, viewabilityConfig, onViewableItemsChanged };
}

const viewabilityConfig = { viewAreaCoveragePercentThreshold: 1 };

/** At its top, a list shows the new rows that come there. */
const maintainVisibleContentPosition = { minIndexForVisible: 0, autoscrollToTopThreshold: 1 };
