import { useEffect, useEffectEvent } from 'react';
import { runOptionalCallback } from './handlers';

/** Tells the shell whether a tab shows a page of its own, and that none is left when it goes. */
export function useSubPageSignal(isOpen: boolean, onSubPageChange?: (open: boolean) => void): void {
  const tell = useEffectEvent((open: boolean) => {
    runOptionalCallback(() => onSubPageChange?.(open));
  });
  useEffect(() => {
    tell(isOpen);
    return () => tell(false);
  }, [isOpen]);
}
