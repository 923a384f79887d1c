import { takeShopTicket } from '../../session/appEvents';
import { person } from '../../session/person';
import { type Application, createApplication } from './application';

/** In memory only: it holds identity cards and bank accounts. */
let kept: { application: Application; isTheirs: () => boolean } | undefined;

/**
 * The application that the merchant is filling in, as they left it. Nobody finds that of another
 * login or of another shop.
 */
export function currentApplication(): Application {
  if (!kept?.isTheirs()) {
    const isSamePerson = person.watch();
    const isSameShop = takeShopTicket();
    kept = { application: createApplication(), isTheirs: () => isSamePerson() && isSameShop() };
  }
  return kept.application;
}

/** It was accepted: the next one starts anew. */
export function forgetApplication(): void {
  kept = undefined;
}
