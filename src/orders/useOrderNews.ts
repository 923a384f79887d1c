import { useEffect, useEffectEvent } from 'react';
import { usePlace, useReturn } from '../ui/Place';
import { createOrderNews } from './orderNews';

/** Calls back when orders came or changed: at once while the page can be seen, else when one comes back to it. */
export function useOrderNews(onNews: () => void): void {
  const { isShown } = usePlace();
  const tell = useEffectEvent(onNews);
  useReturn(onNews);
  useEffect(() => (isShown ? createOrderNews(() => tell()).listen() : undefined), [isShown]);
}
