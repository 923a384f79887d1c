import { DeviceEventEmitter } from 'react-native';

export interface Subscription {
  remove(): void;
}

/** The app-wide bus, which also carries the events of the app's native modules. */
export function emitEvent(name: string, ...values: unknown[]): void {
  DeviceEventEmitter.emit(name, ...values);
}

export function listenToEvent(
  name: string,
  listener: (...values: unknown[]) => void,
): Subscription {
  return DeviceEventEmitter.addListener(name, listener);
}
