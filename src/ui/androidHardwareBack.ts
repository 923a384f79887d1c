import { useEffect, useEffectEvent } from 'react';
import { addBackKeyListener } from '../platform/backKey';
import { usePlace } from './Place';

type BackHandler = () => boolean;

/** Who wants the back key, oldest first. */
const handlers: { ask: BackHandler; depth: number }[] = [];
let listening = false;

/**
 * Gives the back key to a screen while `enabled` and in sight. The innermost place is asked first,
 * and in it the screen enabled last; a handler answers true when it dealt with the press.
 */
export function useAndroidHardwareBack(enabled: boolean, handler: BackHandler): void {
  const { isShown, depth } = usePlace();
  const onBack = useEffectEvent(() => isShown && handler());
  useEffect(
    () => (enabled ? registerAndroidHardwareBack(() => onBack(), depth) : undefined),
    [enabled, depth],
  );
}

/** As above, for a page or a shell that deals with every press. */
export function useBackKey(onBack: () => unknown, enabled = true): void {
  useAndroidHardwareBack(enabled, () => {
    onBack();
    return true;
  });
}

export function registerAndroidHardwareBack(ask: BackHandler, depth = 0): () => void {
  if (!listening) {
    listening = true;
    addBackKeyListener(askHandlers);
  }
  const entry = { ask, depth };
  handlers.push(entry);
  return () => {
    const at = handlers.indexOf(entry);
    if (at >= 0) handlers.splice(at, 1);
  };
}

function askHandlers(): boolean {
  return [...handlers]
    .reverse()
    .sort((one, other) => other.depth - one.depth)
    .some(({ ask }) => ask() === true);
}
