import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { type ApiFailure, type ApiResult, noAnswer } from '../net/answer';
import { listenToNewOwner, takeShopTicket } from '../session/appEvents';
import type { Wanted } from './sendOnce';

interface Change {
  /** What is to become of it. The empty text where there is but one thing to want. */
  wanted: Wanted;
  since: number;
  /** Tells a merchant what it is, as "取消：#12 张同学". */
  name: () => string;
}

/** What is being changed at the service just now, by what is acted on, as "order 123". */
const changes = createStore<ReadonlyMap<string, Change>>(() => new Map());

// For somebody else, or in another shop, nothing is under way yet.
listenToNewOwner(() => changes.setState(new Map(), true));

export function beginChange(on: string, change: Omit<Change, 'since'>): void {
  const begun = { ...change, since: Date.now() };
  changes.setState(new Map(changes.getState()).set(on, begun), true);
}

export function endChange(on: string): void {
  const others = new Map(changes.getState());
  others.delete(on);
  changes.setState(others, true);
}

export function changeUnderWay(on: string): Change | undefined {
  return changes.getState().get(on);
}

/** The names of all that is under way, for the merchant. */
export function namesUnderWay(): string[] {
  return [...changes.getState().values()].map(({ name }) => name());
}

/** What something is being made just now, in the word of `wanted`: the empty text where there is but one. */
export function useActing(on: string): Wanted | undefined {
  return useStore(changes, (all) => all.get(on)?.wanted);
}

/** Resolves once nothing is under way on what is meant: on anything, unless told otherwise. */
export function whenActed(isMeant: (on: string) => boolean = () => true): Promise<void> {
  return new Promise((resolve) => {
    const look = (all: ReadonlyMap<string, Change>) => {
      if ([...all.keys()].some(isMeant)) return;
      stop();
      resolve();
    };
    const stop = changes.subscribe(look);
    look(changes.getState());
  });
}

/**
 * Reads what a form will change. While a save is under way on the same thing, as when a form is left and
 * opened again at once, the answer would be old, and the next save would put the old values back: so it
 * waits for that save first.
 *
 *   <Opened by={() => readToEdit(LICENCES, shopAptitude)}>
 */
export async function readToEdit<Answer extends ApiResult<unknown, unknown>>(
  /** What the saves act on. A function, where several names belong to one thing. */
  on: string | ((on: string) => boolean),
  read: () => Promise<Answer>,
): Promise<Answer | ApiFailure> {
  const isSameShop = takeShopTicket();
  await whenActed(typeof on === 'string' ? (each) => each === on : on);
  return isSameShop() ? read() : noAnswer('');
}
