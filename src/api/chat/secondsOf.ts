import { numFromApi } from '../values';

/** A moment in seconds. The chat service and the chat kit also write them in milliseconds. */
export function secondsOf(moment: unknown): number {
  const count = numFromApi(moment) ?? 0;
  return count > 1e12 ? Math.floor(count / 1000) : count;
}
