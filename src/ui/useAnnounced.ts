import { useEffect } from 'react';
import { announce } from '../platform/screenReader';
import { usePlace } from './Place';

/** What appears by itself is told to who cannot see it: once for each text, while its page is in sight. */
export function useAnnounced(text: string | undefined): void {
  const { isShown } = usePlace();
  useEffect(() => {
    if (text && isShown) announce(text);
  }, [text, isShown]);
}
