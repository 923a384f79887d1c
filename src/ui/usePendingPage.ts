import { useEffect, useEffectEvent, useState } from 'react';
import { addSafeDeviceListener } from '../session/appEvents';
import {
  EVT_STORE_PROGRESS_NAV,
  type NavTab,
  parseStoreProgressNavPayload,
} from '../session/navigationBus';

/**
 * The page that a tab shows in place of its home, or the empty text. A page that somebody asked for
 * is taken from the bus when the tab mounts and whenever an event leads to the tab.
 */
export function usePendingPage(tab: NavTab, consume: () => { page: string } | null) {
  const [page, setPage] = useState('');
  const takePage = useEffectEvent(() => {
    const pending = consume();
    if (pending) setPage(pending.page);
  });
  useEffect(() => {
    takePage();
    const navigation = addSafeDeviceListener(EVT_STORE_PROGRESS_NAV, (payload) => {
      if (parseStoreProgressNavPayload(payload).tab === tab) takePage();
    });
    return () => navigation.remove();
  }, [tab]);
  return [page, setPage] as const;
}
