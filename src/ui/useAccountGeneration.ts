import { useEffect, useEffectEvent, useState } from 'react';
import { shopChanged } from '../session/appEvents';

/** Goes up with every login and shop switch, of which `onChange` hears too: a key, or a reset. */
export function useAccountGeneration(onChange?: () => void): number {
  const [generation, setGeneration] = useState(0);
  const tellChange = useEffectEvent(() => onChange?.());
  useEffect(() => {
    return shopChanged.listen(() => {
      setGeneration((earlier) => earlier + 1);
      tellChange();
    });
  }, []);
  return generation;
}
