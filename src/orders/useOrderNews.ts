import { useEffect, useEffectEvent } from 'react';
import { ordersChanged } from '../session/appEvents';
import { usePlace, useReturn } from '../ui/Place';
import { together } from '../util/together';
import { createOrderNews } from './orderNews';

/** Calls back when orders came or changed: at once while the page can be seen, else when one comes back to it. */
export function useOrderNews(onNews: () => void): void {
  const { isShown } = usePlace();
  const tell = useEffectEvent(onNews);
  useReturn(onNews);
  useEffect(() => {
    if (!isShown) return undefined;
    const news = createOrderNews(() => tell());
    return together(
      ordersChanged.listen(() => news.tell()),
      news.stop,
    );
  }, [isShown]);
}
