import { useEffect, useEffectEvent } from 'react';
import { addBackKeyListener } from '../platform/backKey';

type BackHandler = () => boolean;

/** The screens that want the back key, oldest first. */
const handlers: BackHandler[] = [];
let listening = false;

/**
 * Gives the back key to a screen while `enabled`. The screen enabled last is asked first; it
 * answers true when it dealt with the press.
 */
export function useAndroidHardwareBack(enabled: boolean, handler: BackHandler): void {
  const onBack = useEffectEvent(handler);
  useEffect(() => (enabled ? registerAndroidHardwareBack(() => onBack()) : undefined), [enabled]);
}

/** As above, for a page or a shell that deals with every press. */
export function useBackKey(onBack: () => unknown, enabled = true): void {
  useAndroidHardwareBack(enabled, () => {
    onBack();
    return true;
  });
}

export function registerAndroidHardwareBack(handler: BackHandler): () => void {
  if (!listening) {
    listening = true;
    addBackKeyListener(askHandlers);
  }
  handlers.push(handler);
  let registered = true;
  return () => {
    if (registered) handlers.splice(handlers.indexOf(handler), 1);
    registered = false;
  };
}

function askHandlers(): boolean {
  return [...handlers].reverse().some((handler) => handler() === true);
}
