import { ignoreFailure, quietly } from '../util/quietly';

/** A press handler for an action that runs on: nobody waits for it, and its later failure is dropped. */
export function safeAsyncHandler(action: () => unknown): () => void {
  return () => ignoreFailure(action());
}

/** Tells an optional listener something; a fault in the listener never breaks the one who tells. */
export function runOptionalCallback(callback?: (() => unknown) | null): void {
  quietly(callback);
}
