import { loggedOut, shopChanged } from '../../session/appEvents';
import { type Application, createApplication } from './application';

/** In memory only: it holds identity cards and bank accounts. */
let kept: Application | undefined;

// Nobody finds that of another login or of another shop, also when the shop turns out late.
loggedOut.listen(forgetApplication);
shopChanged.listen(forgetApplication);

/** The application that the merchant is filling in, as they left it. */
export function currentApplication(): Application {
  kept ??= createApplication();
  return kept;
}

/** It was accepted: the next one starts anew. */
export function forgetApplication(): void {
  kept = undefined;
}
