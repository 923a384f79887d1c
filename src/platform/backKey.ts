import { BackHandler } from 'react-native';
import type { Subscription } from './eventBus';

/** The newest listener is asked first; the first that answers true ends the press. */
export function addBackKeyListener(onBack: () => boolean): Subscription {
  return BackHandler.addEventListener('hardwareBackPress', onBack);
}

export function leaveApp(): void {
  BackHandler.exitApp();
}
