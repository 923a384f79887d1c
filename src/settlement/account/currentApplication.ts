import { listenToNewOwner } from '../../session/appEvents';
import { type AccountApplication, createAccountApplication } from './accountApplication';

/** In memory only: it holds identity cards and bank accounts. */
let kept: AccountApplication | undefined;

listenToNewOwner(forgetApplication);

/** The application that the merchant is filling in, as they left it. */
export function currentApplication(): AccountApplication {
  kept ??= createAccountApplication();
  return kept;
}

/** It was accepted: the next one starts anew. */
export function forgetApplication(): void {
  kept = undefined;
}
