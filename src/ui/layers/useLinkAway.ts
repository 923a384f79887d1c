import { useEffect, useEffectEvent } from 'react';
import { addSafeDeviceListener } from '../../session/appEvents';
import { EVT_LINK_FOLLOWED } from '../../session/navigationBus';

/** A link, as that of a push message, leads to a page of the tabs: what lies over them closes. */
export function useLinkAway(close: (() => unknown) | undefined): void {
  const makeWay = useEffectEvent(() => close?.());
  useEffect(() => {
    const links = addSafeDeviceListener(EVT_LINK_FOLLOWED, () => makeWay());
    return () => links.remove();
  }, []);
}
