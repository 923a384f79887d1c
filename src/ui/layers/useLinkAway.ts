import { useEffect, useEffectEvent } from 'react';
import { linkFollowed } from '../../session/navigationBus';

/** A link, as that of a push message, leads to a page of the tabs: what lies over them closes. */
export function useLinkAway(close: (() => unknown) | undefined): void {
  const makeWay = useEffectEvent(() => close?.());
  useEffect(() => {
    return linkFollowed.listen(() => makeWay());
  }, []);
}
