import { listenToNewOwner } from '../../session/appEvents';
import { type AccountApplication, createAccountApplication } from './accountApplication';

/** In memory only: it holds identity cards and bank accounts. */
let kept: AccountApplication | undefined;

listenToNewOwner(() => {
  kept = undefined;
});

/** The application that the merchant is filling in, as they left it. After an accepted one the next starts anew. */
export function currentApplication(): AccountApplication {
  if (!kept || kept.store.getState().isAccepted) kept = createAccountApplication();
  return kept;
}
