import { useLayoutEffect } from 'react';
import { leaveField } from '../../platform/keyboard';
import { holdTappedPlace } from './tappedPlace';

/**
 * For every page, sheet and dialog, and, with a name for each, for pages that follow one another in one place.
 * What it covers keeps neither the keyboard, which would lie over it, nor the focus, for which scroll views of
 * Android 10 take the first tap. A field of its own gets both after that.
 */
export function useLayerChange(page = ''): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page is another layer
  useLayoutEffect(() => {
    holdTappedPlace();
    leaveField();
    return holdTappedPlace;
  }, [page]);
}
