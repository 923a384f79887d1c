import { DeviceEventEmitter } from 'react-native';
import { quietly } from '../util/quietly';

export interface Subscription {
  remove(): void;
}

/** Something that the whole app may hear of. Whoever tells it knows nobody who listens. */
export interface AppEvent<Values extends unknown[] = []> {
  emit: (...values: Values) => void;
  /** A failing handler reaches neither the emitter nor the others. The returned function ends it. */
  listen: (handler: (...values: Values) => unknown) => () => void;
}

/**
 * The name is the one on the phone's own bus, where the app's native modules tell events, too:
 *
 *   export const orderNoted = createEvent<[orderId: string]>('changeMealState');
 *   orderNoted.emit(order.id);
 *   useEffect(() => orderNoted.listen(lookAgain), []);
 */
export function createEvent<Values extends unknown[] = []>(name: string): AppEvent<Values> {
  return {
    emit: (...values) => DeviceEventEmitter.emit(name, ...values),
    listen(handler) {
      const subscription = DeviceEventEmitter.addListener(name, (...values: unknown[]) =>
        quietly(() => handler(...(values as Values))),
      );
      return () => subscription.remove();
    },
  };
}
