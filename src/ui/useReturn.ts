import { useEffect, useEffectEvent, useRef } from 'react';

/** Tells a tab's screen, which stays mounted while another tab is open, that it is shown again. */
export function useReturn(isActive: boolean, onReturn: () => void): void {
  const wasActive = useRef(isActive);
  const returned = useEffectEvent(onReturn);
  useEffect(() => {
    if (isActive && !wasActive.current) returned();
    wasActive.current = isActive;
  }, [isActive]);
}
