import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { addSafeDeviceListener, EVT_ACCOUNT_OR_SHOP_CHANGED } from '../session/appEvents';

export interface AccountGeneration {
  /** Goes up with every login and shop switch: a key or an effect's dependency. */
  count: number;
  /** Asked before a request; the returned question tells whether the answer is still for this shop. */
  take(): () => boolean;
}

/**
 *   const isSameShop = account.take();
 *   const answer = await load();
 *   if (!isSameShop()) return;
 */
export function useAccountGeneration(onChange?: () => void): AccountGeneration {
  const newest = useRef(0);
  const [count, setCount] = useState(0);
  const tellChange = useEffectEvent(() => onChange?.());
  useEffect(() => {
    const subscription = addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, () => {
      newest.current += 1;
      setCount(newest.current);
      tellChange();
    });
    return () => subscription.remove();
  }, []);
  return {
    count,
    take() {
      const mine = newest.current;
      return () => mine === newest.current;
    },
  };
}
